#include "content/ui/MonthlyDungeonUI.h"

#include "common/GetDateTime.h"
#include "common/items/GetSprite.h"
#include "common/ui/AlarmManager.h"
#include "common/ui/Alert.h"
#include "common/ui/ButtonExtension.h"
#include "common/ui/HelpPopupUI.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "content/MonthlyDungeon.h"
#include "content/ui/ContentInventoryUI.h"
#include "data/GetData.h"
#include "data/records/ContentRecords.h"
#include "data/tables/HelpSTO.h"
#include "data/tables/MonthlyDungeonSTO.h"
#include "data/tables/RiteSTO.h"
#include "engine/loop/Tween.h"
#include "engine/ui/Widgets.h"
#include "growth/Rite.h"
#include "growth/ui/AbilityInventoryUI.h"
#include "item/ItemPack.h"
#include "item/Price.h"
#include "item/ui/ItemUseInfoPopupUI.h"

namespace Tovalen {

Screen<MonthlyDungeonUIManager> MonthlyDungeonUIMgr{"MonthlyDungeonUI"};

namespace {

using Info = MonthlyDungeonInfoSystem;
using Check = MonthlyDungeonCheckSystem;

const MonthlyDungeonSTO& Table() {
  return MonthlyDungeonSTO::GetInstance();
}

constexpr size_t PatchesInRow = 5;
constexpr float PatchSize = 192;
constexpr double JumpSeconds = 0.2, StitchSeconds = 0.05, ColorSeconds = 0.25, WaveSeconds = 0.6;
constexpr int Stitches = 3;

LiveText NameOfPatch(const MonthlyDungeonTileInfo& patch) {
  return GetWord::Key("Lang_Monthly_Dungeon_Patch_" + std::string(NameOf(patch.Monthly_Dungeon_Type)));
}

std::string PictureOfPatch(const MonthlyDungeonTileInfo& patch) {
  return "Quilt_" + std::string(NameOf(patch.Monthly_Dungeon_Type));
}

}  // namespace

void MonthlyDungeonBlockSlotUIEntity::OnUpdateUI(const std::string& tileKey) {
  TileKey = tileKey;
  const MonthlyDungeonTileInfo& tile = Table().MonthlyDungeonTileDic.at(tileKey);
  const ItemInventoryData reward = ItemPackSystem::GetFirstItemData(tile.Reward_Item_Pack_Key);
  const bool isOpen = Check::IsTileCleared(tileKey);
  ImageOf(ImageEnum::Set_Dungeon_Type_Icon).SetPicture(PictureOfPatch(tile));
  ImageOf(ImageEnum::Set_Reward_Icon).SetPicture(GetSprite::ItemIcon(reward.ItemKey));
  TextOf(TextEnum::Set_Reward_Amount).SetText(GetWord::ShortNumber(reward.Amount));
  ObjectOf(GetObjectEnum::Get_Reward).SetActive(!isOpen);
  ButtonOf(ButtonEnum::Button_Open).Enabled = !isOpen;
}

void MonthlyDungeonMilestoneSlotUIEntity::OnInit() {
  constexpr float size = 110;
  rewards.Make(SlotContentOf(SlotContentEnum::Slot_Content_Reward), size);
}

void MonthlyDungeonMilestoneSlotUIEntity::OnUpdateUI(const ClaimStep& milestone) {
  const ClaimState state = Claim::StateOf(MonthlyDungeonMilestones, milestone);
  TextOf(TextEnum::Set_Milestone_Count).SetText(FormatNumber(milestone.Goal));
  rewards.Show(ItemPackSystem::GetItemPackList(milestone.PackKeys), state == ClaimState::Claimed);
  ObjectOf(GetObjectEnum::Get_Claimed_Layer).SetActive(state == ClaimState::Claimed);
  ObjectOf(GetObjectEnum::Get_Possible_Claim_Layer).SetActive(state == ClaimState::Possible);
}

void MonthlyDungeonTypeSlotUIEntity::OnInit() {
  constexpr float size = 104;
  rewards.Make(SlotContentOf(SlotContentEnum::Slot_Content_Reward), size);
}

void MonthlyDungeonTypeSlotUIEntity::OnUpdateUI(const QuiltGift& gift) {
  const bool isAllOpen = gift.Opened == gift.All;
  TextOf(TextEnum::Set_Dungeon_Name).SetText(NameOfPatch(*gift.Patch));
  TextOf(TextEnum::Set_Count).SetText(std::to_string(gift.Opened) + "/" + std::to_string(gift.All));
  ImageOf(ImageEnum::Set_Dungeon_Type_Icon).SetPicture(PictureOfPatch(*gift.Patch));
  rewards.Show(ItemPackSystem::GetItemPackList(gift.Patch->Reward_Item_Pack_Key), isAllOpen);
  ObjectOf(GetObjectEnum::Get_Clear_Layer).SetActive(isAllOpen);
}

void MonthlyDungeonUIManager::OnGameStart() {
  AlarmManager::LightWhile(NewIconObjectEnum::MonthlyDungeonMilestoneButton, &Check::HasAnyClaimableMilestone,
                           DotFor::Gift);
  ContentInventoryUIManager::SayOf("Content_Monthly_Dungeon", []() -> std::string {
    const int free = MonthlyDungeonInfoSystem::GetFreePlayCount();
    return free > 0 ? "<picture=🪡> " + std::to_string(free) : "";
  });
  ContentInventoryUIManager::DotWhile("Content_Monthly_Dungeon", &Check::CanConsumePlayCost);
  ContentInventoryUIManager::DotWhile("Content_Monthly_Dungeon", &Check::HasAnyClaimableMilestone, DotFor::Gift);
  AlarmManager::LightWhile(NewIconObjectEnum::MainIconMonthlyDungeon, &Check::CanConsumePlayCost);
  AlarmManager::LightWithAny(NewIconObjectEnum::MainIconMonthlyDungeon,
                             {NewIconObjectEnum::MonthlyDungeonMilestoneButton});
}

void MonthlyDungeonUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &MonthlyDungeonUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Guide).Click.Add(this, [] { Alert::Help::Key(HelpKeyEnum::Help_Monthly_Dungeon); });
  ButtonOf(ButtonEnum::Button_Ticket_Info).Click.Add(this, [] {
    Alert::ItemInfo::Key(Table().MonthlyDungeonSettingData.Need_Ticket_Item_Key);
  });
  ButtonOf(ButtonEnum::Button_Milestone).Click.Add({this, &MonthlyDungeonUIManager::OnOpenMilestoneWindow});
  ButtonOf(ButtonEnum::Button_Milestone_Close).Click.Add({this, &MonthlyDungeonUIManager::OnCloseMilestoneWindow});
  ButtonOf(ButtonEnum::Button_Patch_Close).Click.Add({this, &MonthlyDungeonUIManager::OnClosePatchWindow});
  ButtonOf(ButtonEnum::Button_Gifts).Click.Add({this, &MonthlyDungeonUIManager::OnOpenGiftsWindow});
  ButtonOf(ButtonEnum::Button_Gifts_Close).Click.Add({this, &MonthlyDungeonUIManager::OnCloseGiftsWindow});
  ButtonOf(ButtonEnum::Button_Milestone_Claim).Click.Add(this, [this] {
    MonthlyDungeonRecordSystem::OnClaimAllMilestone();
    OnRefreshMilestones();
  });
  ButtonOf(ButtonEnum::Button_Rite_Upgrade).Click.Add(this, [this] {
    OnCloseUI();
    ContentInventoryUIMgr->OnCloseUI();
    AbilityInventoryUIMgr->OnOpenUI(AbilityInventoryUIManager::TabContentEnum::Tab_Content_Rite);
  });
  board.Make(
      "MonthlyDungeonBlockSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_List),
      [this](MonthlyDungeonBlockSlotUIEntity& slot) {
        Button& button = slot.ButtonOf(MonthlyDungeonBlockSlotUIEntity::ButtonEnum::Button_Open);
        button.Click.Add(&slot, [this, &slot] { OnTile(slot.TileKey); });
        ButtonExtension::OnAddHold(button, {&slot, [this, &slot] { OnOpenPatchWindow(slot.TileKey); }});
      },
      [](MonthlyDungeonBlockSlotUIEntity& slot, const std::string& key) { slot.OnUpdateUI(key); });
  milestones.Make(
      "MonthlyDungeonMilestoneSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Milestone),
      [](MonthlyDungeonMilestoneSlotUIEntity& slot) { slot.OnInit(); },
      [](MonthlyDungeonMilestoneSlotUIEntity& slot, const ClaimStep& row) { slot.OnUpdateUI(row); });
  gifts.Make(
      "MonthlyDungeonTypeSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Dungeon_Type),
      [](MonthlyDungeonTypeSlotUIEntity& slot) { slot.OnInit(); },
      [](MonthlyDungeonTypeSlotUIEntity& slot, const QuiltGift& gift) { slot.OnUpdateUI(gift); });

  constexpr float rewardSize = 150;
  patchRewards.Make(SlotContentOf(SlotContentEnum::Slot_Content_Patch_Reward), rewardSize);

  UpdateWhileShown(GetObject(), 1, {this, &MonthlyDungeonUIManager::OnRefreshUi});
  UpdateWhileShown(WindowOf(WindowEnum::Window_Milestone), 1, {this, &MonthlyDungeonUIManager::OnRefreshMilestones});
}

void MonthlyDungeonUIManager::OnOpenUI() {
  if (!ContentInventoryUIManager::IsOpenOrTell("Content_Monthly_Dungeon")) return;
  if (Info::GetCurrentMonthlyDungeonKey().empty()) {
    const DateTime next = Info::GetNextStart();
    return next.IsSet() ? Alert::FlowNotice::Text(GetWord::Key("Lang_Monthly_dungeon_UI_Next_Open_Time_N",
                                                               {GetDateTime::GetMonthlyDungeonLocalOpenTimeText(next)}))
                        : Alert::FlowNotice::Key("Lang_Default_Not_Yet");
  }
  OnRefreshUi();
  ShowScreen({this, &MonthlyDungeonUIManager::OnCloseUI});
}

void MonthlyDungeonUIManager::OnCloseUI() {
  OnCloseMilestoneWindow();
  OnClosePatchWindow();
  OnCloseGiftsWindow();
  HideScreen({this, &MonthlyDungeonUIManager::OnCloseUI});
}

// Midnight brings free visits, and perhaps another quilt. What is over stays as it was, until it is touched.
void MonthlyDungeonUIManager::OnRefreshUi() {
  const MonthlyDungeonInfo* running = Table().MonthlyDungeonInfoDic.Find(Info::GetCurrentMonthlyDungeonKey());
  if (!running) return;
  const MonthlyDungeonInfo& dungeon = *running;
  TextOf(TextEnum::Set_Title).SetText(GetWord::Key(dungeon.Name_Language_Key));
  TextOf(TextEnum::Set_Board_Level)
      .SetText(GetWord::Key("Lang_Monthly_Dungeon_UI_Board_Level_N",
                            {MonthlyDungeonRecordSystem::GetCurrentPlayData().CurrentBoardLevel.Get()}));
  const Color color = Check::CanConsumePlayCost() ? Color() : Price::Missing;
  TextOf(TextEnum::Set_Daily_Play_Count)
      .SetText(std::to_string(Info::GetFreePlayCount()) + "<size=66%>/" + std::to_string(dungeon.Daily_Play_Limit) +
               "</size>");
  TextOf(TextEnum::Set_Daily_Play_Count).SetColor(color);
  TextOf(TextEnum::Set_Ticket_Amount).SetColor(color);
  ImageOf(ImageEnum::Set_Ticket_Icon)
      .SetPicture(GetSprite::ItemIcon(Table().MonthlyDungeonSettingData.Need_Ticket_Item_Key));
  TextOf(TextEnum::Set_Ticket_Amount).SetText(GetWord::ShortNumber(Info::GetTicketItemAmount()));
  TextOf(TextEnum::Set_Remain_Timer).SetText(GetDateTime::GetSecondsToDayH(Info::GetRemainingSecondsUntilEnd()));
  if (!claimHandle.IsRunning()) ShowQuilt();
  OnRefreshRite();
}

// The sleeper turns over with each new quilt.
void MonthlyDungeonUIManager::ShowQuilt() {
  const MonthlyDungeonPlayData& record = MonthlyDungeonRecordSystem::GetCurrentPlayData();
  const std::vector<std::string> patches = Info::GetBoard();
  board.Show(patches);
  for (size_t i = 0; i < patches.size(); ++i) ClothOf(i).SetActive(Check::IsTileCleared(patches[i]));
  Object& frame = ObjectOf(GetObjectEnum::Get_Frame);
  frame.SetActive(!record.ClearedTileKeyList.empty());
  if (frame.IsActive()) UIRect::Of(frame)->Offset = PlaceOf(record.ClearedTileKeyList.back());
  ObjectOf(GetObjectEnum::Get_Sleeper).LocalScale.X = record.CurrentBoardLevel % 2 == 0 ? -1.f : 1.f;
}

Object& MonthlyDungeonUIManager::ClothOf(size_t patch) const {
  return *GetObject().Find("Cloth_" + std::to_string(patch + 1));
}

// From the first patch.
Vec2 MonthlyDungeonUIManager::PlaceOf(std::string_view tileKey) const {
  const auto patch = static_cast<size_t>(std::ranges::find(board.Rows(), tileKey) - board.Rows().begin());
  return Vec2{static_cast<float>(patch % PatchesInRow), static_cast<float>(patch / PatchesInRow)} * PatchSize;
}

void MonthlyDungeonUIManager::OnRefreshRite() {
  const auto& levels = RiteSTO::GetInstance().LevelInfoDic;
  const int level = RiteInfoSystem::GetCurrentRiteLevel();
  const int all = GetData::PlayerContentData().MonthlyDungeonTotalData.TotalRiteExp;
  const auto* now = levels.Find(level);
  const auto* next = levels.Find(level + 1);
  const int progress = now ? all - now->Start_Total_Exp : 0;
  const int need = now && next ? next->Start_Total_Exp - now->Start_Total_Exp : 0;
  TextOf(TextEnum::Set_Rite_Level).SetText(GetWord::Key("Lang_Monthly_Dungeon_UI_Rite_Level_N", {level}));
  TextOf(TextEnum::Set_Rite_Exp)
      .SetText(need > 0 ? std::to_string(progress) + "/" + std::to_string(need) : std::string("MAX"));
  ImageOf(ImageEnum::Set_Level_Gauge).Fill = need > 0 ? static_cast<float>(progress) / static_cast<float>(need) : 1;
}

// The rewards may bring what the next patch takes: it lies below their window.
Object* MonthlyDungeonUIManager::FindNextPress() const {
  if (!WindowOf(WindowEnum::Window_Milestone).IsActive()) return nullptr;
  const bool isDue = Check::HasAnyClaimableMilestone();
  return &ButtonOf(isDue ? ButtonEnum::Button_Milestone_Claim : ButtonEnum::Button_Milestone_Close).GetObject();
}

void MonthlyDungeonUIManager::OnOpenMilestoneWindow() {
  if (Info::GetCurrentMonthlyDungeonKey().empty()) return Alert::FlowNotice::Key("Lang_Default_Not_Yet");
  OnRefreshMilestones();
  ShowWindow(WindowEnum::Window_Milestone, {this, &MonthlyDungeonUIManager::OnCloseMilestoneWindow});
}

void MonthlyDungeonUIManager::OnCloseMilestoneWindow() {
  HideWindow(WindowEnum::Window_Milestone, {this, &MonthlyDungeonUIManager::OnCloseMilestoneWindow});
}

void MonthlyDungeonUIManager::OnRefreshMilestones() {
  TextOf(TextEnum::Set_Milestone_Progress)
      .SetText(GetWord::Key("Lang_Monthly_Dungeon_UI_Milestone_Progress_N",
                            {MonthlyDungeonRecordSystem::GetCurrentPlayData().MonthlyPlayCount.Get()}));
  milestones.Show(MonthlyDungeonMilestones.GetSteps());
  ButtonOf(ButtonEnum::Button_Milestone_Claim).Interactable = Check::HasAnyClaimableMilestone();
}

// The quilt shows only the first of a patch's rewards.
void MonthlyDungeonUIManager::OnOpenPatchWindow(const std::string& tileKey) {
  const MonthlyDungeonTileInfo& tile = Table().MonthlyDungeonTileDic.at(tileKey);
  TextOf(TextEnum::Set_Patch_Name).SetText(NameOfPatch(tile));
  ImageOf(ImageEnum::Set_Patch_Icon).SetPicture(PictureOfPatch(tile));
  patchRewards.Show(ItemPackSystem::GetItemPackList(tile.Reward_Item_Pack_Key), Check::IsTileCleared(tileKey));
  TextOf(TextEnum::Set_Patch_Rite_Exp)
      .SetText(GetWord::Key("Lang_Monthly_Dungeon_UI_Patch_Rite_Exp_N", {tile.Rite_Exp_Reward}));
  ShowWindow(WindowEnum::Window_Patch, {this, &MonthlyDungeonUIManager::OnClosePatchWindow});
}

void MonthlyDungeonUIManager::OnClosePatchWindow() {
  HideWindow(WindowEnum::Window_Patch, {this, &MonthlyDungeonUIManager::OnClosePatchWindow});
}

void MonthlyDungeonUIManager::OnOpenGiftsWindow() {
  const MonthlyDungeonInfo* quilt = Table().MonthlyDungeonInfoDic.Find(Info::GetCurrentMonthlyDungeonKey());
  if (!quilt) return Alert::FlowNotice::Key("Lang_Default_Not_Yet");
  TextOf(TextEnum::Set_Gifts_Title).SetText(GetWord::Key(quilt->Name_Language_Key));
  gifts.Show(Info::GetGifts());
  ShowWindow(WindowEnum::Window_Gifts, {this, &MonthlyDungeonUIManager::OnCloseGiftsWindow});
}

void MonthlyDungeonUIManager::OnCloseGiftsWindow() {
  HideWindow(WindowEnum::Window_Gifts, {this, &MonthlyDungeonUIManager::OnCloseGiftsWindow});
}

void MonthlyDungeonUIManager::OnTile(const std::string& tileKey) {
  if (Info::GetCurrentMonthlyDungeonKey().empty()) {
    Alert::FlowNotice::Key("Lang_Default_Not_Yet");
    return OnCloseUI();
  }
  if (!Check::CanConsumePlayCost()) return Alert::FlowNotice::Key("Lang_Default_UI_Not_Enough_Ticket");
  if (!claimHandle.IsRunning()) claimHandle = OpenTile(tileKey);
}

// The needle jumps there, three stitches, and the colour runs out from the middle.
Routine MonthlyDungeonUIManager::OpenTile(std::string tileKey) {
  Object& frame = ObjectOf(GetObjectEnum::Get_Frame);
  const Vec2 place = PlaceOf(tileKey);
  if (!frame.IsActive()) UIRect::Of(frame)->Offset = place;
  frame.SetActive(true);
  Tween::Offset(frame, place, JumpSeconds);
  co_await Seconds(JumpSeconds);
  Tween::Scale(frame, 1.06f, StitchSeconds).SetLoops(2 * Stitches, LoopKind::ThereAndBack);
  co_await Seconds(2 * Stitches * StitchSeconds);

  const int quilt = MonthlyDungeonRecordSystem::GetCurrentPlayData().CurrentBoardLevel;
  const size_t patch = static_cast<size_t>(std::ranges::find(board.Rows(), tileKey) - board.Rows().begin());
  if (patch == board.Rows().size() || !MonthlyDungeonRecordSystem::OnClaimTileReward(tileKey)) co_return;
  board.Slots()[patch]->ObjectOf(MonthlyDungeonBlockSlotUIEntity::GetObjectEnum::Get_Reward).SetActive(false);
  Object& cloth = ClothOf(patch);
  cloth.SetActive(true);
  cloth.LocalScale = {0, 0, 1};
  Tween::Scale(cloth, 1, ColorSeconds);
  co_await Seconds(ColorSeconds);
  if (quilt != MonthlyDungeonRecordSystem::GetCurrentPlayData().CurrentBoardLevel) {  // a whole quilt waves
    for (size_t i = 0; i < board.Rows().size(); ++i) {
      const double later = WaveSeconds / 2 * static_cast<double>(i / PatchesInRow) / PatchesInRow;
      Tween::Punch(ClothOf(i), {0.12f, 0.12f, 0}, WaveSeconds / 2, 2, 0.5f).SetDelay(later);
    }
    co_await Seconds(WaveSeconds);
  }
  ShowQuilt();
}

}  // namespace Tovalen
