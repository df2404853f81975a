#include "shell/MenuScreens.h"

#include "common/ui/AlarmManager.h"
#include "common/ui/WhileShown.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {

Screen<GlobalMenuUIManager> GlobalMenuUIMgr{"GlobalMenuUI"};
Screen<MenuUIManager> MenuUIMgr{"MenuUI"};
Screen<MainIconUIManager> MainIconUIMgr{"MainIconUI"};

namespace {
constexpr double RefreshSeconds = 0.5;

// In the first minutes the guide leads, not a dozen dots.
struct FirstDot {
  NewIconObjectEnum Dot;
  int Class;  // from which on it is seen
};
constexpr FirstDot DarkAtFirst[] = {
    {NewIconObjectEnum::QuestButton, 1},
    {NewIconObjectEnum::MainIconMenu, 1},
    {NewIconObjectEnum::MainIconAttendanceLoginDay, 1},
    {NewIconObjectEnum::MainIconEventInventory, 2},
    {NewIconObjectEnum::GlobalMenu_Shop, 2},
};
}  // namespace

void MainIconUIManager::OnGameStart() {
  for (const auto& [dot, classLevel] : DarkAtFirst) AlarmManager::DarkUntilOpen(dot, {.Class = classLevel});
  AlarmManager::OneAfterTheOther({NewIconObjectEnum::GlobalMenu_Ability, NewIconObjectEnum::GlobalMenu_Equipment,
                                  NewIconObjectEnum::GlobalMenu_Friends});  // where one grows
}

void MainIconUIManager::OnInit() {
  side.Make("MainIconSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Side), MainMenuShowEnum::Side);
  list.Make("MainIconSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_List), MainMenuShowEnum::List);
  ButtonOf(ButtonEnum::List_Layer_Button).Click.Add({this, &MainIconUIManager::OnListLayerButtonClick});
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, &MainIconUIManager::OnRefreshFold});
}

// Folded, the list says on its button that something waits in it.
void MainIconUIManager::OnRefreshFold() {
  const bool isFolded = !SlotContentOf(SlotContentEnum::Slot_Content_List).IsActive();
  AlarmManager::ShowMark(ObjectOf(GetObjectEnum::Get_Fold_Dot),
                         isFolded ? MenuEntrySystem::MarkOf(MainMenuShowEnum::List) : std::nullopt);
}

void MainIconUIManager::OnListLayerButtonClick() {
  Object& icons = SlotContentOf(SlotContentEnum::Slot_Content_List);
  icons.SetActive(!icons.IsActive());
  ImageOf(ImageEnum::Set_Fold).Turn = icons.IsActive() ? 0 : 180;
  OnRefreshFold();
}

void MenuUIManager::OnGameStart() {
  MenuEntrySystem::LightWithAnyOf(MainMenuShowEnum::Menu, NewIconObjectEnum::MainIconMenu,
                                  {NewIconObjectEnum::MainIconTreasureBox, NewIconObjectEnum::MainIconWorldExploration,
                                   NewIconObjectEnum::MainIconMonthlyDungeon});  // summons and battles tell of them
  MenuEntrySystem::LightWithAnyOf(MainMenuShowEnum::Tool, NewIconObjectEnum::MainIconMenu);
}

void MenuUIManager::OnInit() {
  entries.Make("MainIconMenuSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Menu), MainMenuShowEnum::Menu);
  tools.Make("MainIconToolSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Tool), MainMenuShowEnum::Tool);
  ButtonOf(ButtonEnum::Close_Button).Click.Add({this, &MenuUIManager::OnCloseUI});
}

}  // namespace Tovalen
