#include "campaign/ui/NpcInteractionUI.h"

#include "campaign/Recipes.h"
#include "campaign/Relations.h"
#include "campaign/ui/NpcHead.h"
#include "common/ui/AlarmManager.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "content/ui/ContentInventoryUI.h"
#include "data/tables/CampaignSTO.h"
#include "data/tables/ContentSTO.h"
#include "engine/ui/Widgets.h"
#include "progress/MenuEntries.h"

namespace Tovalen {

Screen<NpcInteractionUIManager> NpcInteractionUIMgr{"NpcInteractionUI"};

namespace {

constexpr double RefreshSeconds = 1;  // the fight beside it goes on and brings things

struct CommandLook {
  std::string Picture;
  LiveText Name;
  std::optional<DotFor> Mark;
  bool CanGrow = false, IsLocked = false;
};

CommandLook LookOf(const std::string& npcKey, const NpcCommand& command) {
  using Check = CampaignNpcCheckSystem;
  switch (command.Type) {
    case NpcCommandEnum::Menu:
      return {.Picture = MainMenuSTO::GetInstance().MainMenuInfoDic.at(command.Key).Icon_Address,
              .Name = MenuEntrySystem::CaptionOf(command.Key),
              .Mark = MenuEntrySystem::MarkOf(command.Key),
              .IsLocked = !MenuEntrySystem::LockOf(command.Key).IsOpen()};
    case NpcCommandEnum::Content: {
      const ContentInfo& content = ContentSTO::GetInstance().InfoDic.at(command.Key);
      return {.Picture = content.Banner_Address,
              .Name = GetWord::Key(content.Name_Language_Key),
              .Mark = ContentInventoryUIManager::MarkOf(command.Key),
              .IsLocked = !ContentInventoryUIManager::LockOf(command.Key).IsOpen()};
    }
    case NpcCommandEnum::Quest:
      return {.Picture = Check::IsPlayingQuest(command.Key) ? "📜" : "❗",
              .Name = GetWord::Key(CampaignNpcInfoSystem::GetNpcQuestInfo(command.Key).Menu_Language_Key),
              .Mark = Check::IsThanksDue(npcKey) ? std::optional(DotFor::Gift) : std::nullopt};
    case NpcCommandEnum::Trade:
      return {.Picture = "🧺", .Name = GetWord::Key("Lang_Npc_Interaction_UI_Trade")};
    case NpcCommandEnum::Recipe:
      return {.Picture = "🥣",
              .Name = GetWord::Key("Lang_Npc_Interaction_UI_Recipe"),
              .CanGrow = CampaignMaterialRecipeCheckSystem::IsPossibleMergeRecipeEvenOne(npcKey)};
  }
  return {};
}

}  // namespace

void NpcInteractionUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &NpcInteractionUIManager::OnCloseUI});
  commands.Make(
      "NpcInteractionSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Command),
      [this](NpcInteractionSlotUIEntity& slot) {
        Button& button = slot.ButtonOf(NpcInteractionSlotUIEntity::ButtonEnum::Button_Command);
        button.Click.Add(&slot, [this, &slot] {
          const NpcCommand command = slot.Command;
          OnCloseUI();
          NpcCommandSystem::OnStartCommand(npcKey, command);
        });
      },
      [this](NpcInteractionSlotUIEntity& slot, const NpcCommand& command) { FillCommand(slot, command); });
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, [this] { commands.Refresh(); }});
}

void NpcInteractionUIManager::OnOpenUI(const std::string& key) {
  std::vector<NpcCommand> offered = NpcCommandSystem::GetCommandList(key);
  if (offered.empty()) return;
  npcKey = key;
  TextOf(TextEnum::Set_Name).SetText(NpcHead::Name(npcKey));
  commands.Show(std::move(offered));
  ShowPopup({this, &NpcInteractionUIManager::OnCloseUI});
  CampaignRelationSystem::OnVisit(npcKey);  // the gift of a new heart lies on top
  NpcHead::Fill(ObjectOf(GetObjectEnum::Get_Head), npcKey, CampaignNpcInfoSystem::GetGreeting(npcKey));
}

void NpcInteractionUIManager::FillCommand(NpcInteractionSlotUIEntity& slot, const NpcCommand& command) {
  using enum NpcInteractionSlotUIEntity::GetObjectEnum;
  const CommandLook look = LookOf(npcKey, command);
  slot.Command = command;
  slot.GetObject().Name = command.Key.empty() ? std::string(NameOf(command.Type)) : command.Key;
  slot.ImageOf(NpcInteractionSlotUIEntity::ImageEnum::Set_Icon).SetPicture(look.Picture);
  slot.TextOf(NpcInteractionSlotUIEntity::TextEnum::Set_Button_Name).SetText(look.Name);
  slot.ObjectOf(Get_Lock).SetActive(look.IsLocked);
  slot.ObjectOf(Get_Grow).SetActive(look.CanGrow);
  AlarmManager::ShowMark(slot.ObjectOf(Get_Dot), look.Mark);
}

}  // namespace Tovalen
