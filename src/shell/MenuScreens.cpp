#include "shell/MenuScreens.h"

#include "common/ui/AlarmManager.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {

Screen<GlobalMenuUIManager> GlobalMenuUIMgr{"GlobalMenuUI"};
Screen<MenuUIManager> MenuUIMgr{"MenuUI"};
Screen<MainIconUIManager> MainIconUIMgr{"MainIconUI"};

void MainIconUIManager::OnInit() {
  side.Make("MainIconSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Side), MainMenuShowEnum::Side);
  list.Make("MainIconSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_List), MainMenuShowEnum::List);
  ButtonOf(ButtonEnum::List_Layer_Button).Click.Add({this, &MainIconUIManager::OnListLayerButtonClick});
}

void MainIconUIManager::OnListLayerButtonClick() {
  Object& icons = SlotContentOf(SlotContentEnum::Slot_Content_List);
  icons.SetActive(!icons.IsActive());
  ImageOf(ImageEnum::Set_Fold).Turn = icons.IsActive() ? 0 : 180;
}

void MenuUIManager::OnInit() {
  AlarmManager::LightWhile(NewIconObjectEnum::MainIconMenu,
                           [] { return MenuEntrySystem::IsDotOnAnyOf(MainMenuShowEnum::Menu); });
  entries.Make("MainIconMenuSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Menu), MainMenuShowEnum::Menu);
  ButtonOf(ButtonEnum::Close_Button).Click.Add({this, &MenuUIManager::OnCloseUI});
}

}  // namespace Tovalen
