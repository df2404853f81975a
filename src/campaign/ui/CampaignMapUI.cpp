#include "campaign/ui/CampaignMapUI.h"

#include "campaign/Campaign.h"
#include "campaign/CampaignPlay.h"
#include "campaign/Heroine.h"
#include "campaign/Npcs.h"
#include "campaign/Towns.h"
#include "campaign/ui/CampaignBossUI.h"
#include "campaign/ui/CampaignPuzzleUI.h"
#include "common/CustomLog.h"
#include "common/GetDateTime.h"
#include "common/hub/ButtonRepeat.h"
#include "common/hub/UpdateManager.h"
#include "common/items/GetSprite.h"
#include "common/ui/Alert.h"
#include "common/ui/ButtonExtension.h"
#include "common/ui/UIManager.h"
#include "common/ui/WhileShown.h"
#include "common/ui/kit/Slots.h"
#include "common/words/GetWord.h"
#include "content/ui/AdventureUI.h"
#include "content/ui/ContentInventoryUI.h"
#include "data/tables/CampaignSTO.h"
#include "data/tables/HelpSTO.h"
#include "engine/loop/Tween.h"
#include "engine/ui/Widgets.h"
#include "engine/ui/scenes/SceneView.h"
#include "item/ItemInventory.h"
#include "item/Price.h"
#include "item/ui/ItemUseInfoPopupUI.h"
#include "monster/MonsterInfo.h"
#include "skin/ui/SkinView.h"

namespace Tovalen {

Screen<CampaignMapUIManager> CampaignMapUIMgr{"CampaignMapUI"};

namespace {

using Info = CampaignInfoSystem;
using Check = CampaignCheckSystem;
using Record = CampaignRecordSystem;
using enum CampaignPointEnum;

constexpr double RefreshSeconds = 0.3, HopSeconds = 0.08;
constexpr float HopLength = 44;  // from dot to dot
constexpr Color Far{0xb9, 0xbe, 0xf0};

const Dic<std::string, CampaignInfo>& Points() {
  return CampaignSTO::GetInstance().CampaignInfoDic;
}

const std::string& Boots() {
  return CampaignSTO::GetInstance().CampaignSettingData.Need_Item_Key;
}

int NumberOf(std::string_view campaignKey) {
  const std::vector<std::string>& keys = Points().Keys();
  return static_cast<int>(std::ranges::find(keys, campaignKey) - keys.begin()) + 1;
}

LiveText Level(int level) {
  return GetWord::Key("Lang_Default_UI_Level_N", {level});
}

// What can be found there, with the chance of each.
std::vector<ItemInventoryData> FindsAt(std::string_view campaignKey) {
  std::vector<ItemInventoryData> items =
      Info::GetDungeonRewardItemOriginList(campaignKey, Record::GetCampaignLevel(campaignKey));
  double all = 0;
  for (const ItemInventoryData& item : items) all += item.DropChance;
  for (ItemInventoryData& item : items) item.DropChance = static_cast<float>(item.DropChance / all * 100);
  return items;
}

void FillFind(UIBase& slot, const ItemInventoryData& item) {
  Kit::Item shown = Kit::ItemOf(item.ItemKey, item.Amount);
  shown.Badge = FormatNumber(item.DropChance.Get(), "0.#") + "%";
  Kit::Fill(slot.GetObject(), shown);
  Button& button = *slot.GetObject().Find("Item_Button")->Get<Button>();
  button.Click.Clear();
  button.Click.Add(&slot, [key = item.ItemKey] { Alert::ItemInfo::Key(key); });
}

}  // namespace

void ShowJourneyPrice(Object& button, std::string_view campaignKey) {
  const Tries plays = Record::GetPlays(campaignKey);
  const int64_t left = plays.Left() + ItemInventoryRecordSystem::GetItemAmount(plays.Ticket);
  Text& price = *button.Find("Set_Price")->Get<Text>();
  price.SetText(GetWord::ShortNumber(left) + "/" + std::to_string(plays.Points));
  price.SetColor(plays.IsReady() ? Color{} : Price::Missing);
}

void ShowJourneyPoints(Text& amount, Text& timer) {
  const int64_t most = CampaignSTO::GetInstance().CampaignSettingData.Charge_Point_Max;
  amount.SetText(std::to_string(Record::GetPlayPoint()) + "/" + std::to_string(most));
  const double left = Record::GetRemainChargeSeconds();
  timer.GetObject().SetActive(left > 0);
  timer.SetText(GetWord::Key("Lang_Campaign_Map_UI_Charge_N", {GetDateTime::GetSecondsToMs(std::ceil(left))}));
}

Tween HopTo(Object& hero, Vec2 place, double hops, double secondsOfEach) {
  constexpr float height = 26;
  const Vec2 from = UIRect::Of(hero)->Offset, way = place - from;
  hero.LocalScale = {way.X < 0 ? -1.f : 1.f, 1, 1};
  return Tween::Value(
             hero, 0, hops, hops * secondsOfEach,
             [&hero, from, way, hops](double done) {
               const auto lift = static_cast<float>(std::abs(std::sin(done * std::numbers::pi)));
               UIRect::Of(hero)->Offset = from + way * static_cast<float>(done / hops) - Vec2{0, lift * height};
             })
      .SetEase(Ease::Linear);
}

void CampaignMapUIManager::OnGameStart() {
  ContentInventoryUIManager::DotWhile("Content_Campaign", &Check::IsAnythingWaiting);
}

void CampaignMapUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Guide).Click.Add([] { Alert::Help::Key(HelpKeyEnum::Help_Campaign); });
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &CampaignMapUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Goods).Click.Add([] { Alert::ItemInfo::Key(Boots()); });
  ButtonOf(ButtonEnum::Button_Tab_Adventure).Click.Add([] { AdventureUIMgr->OnOpenUI(); });
  ButtonOf(ButtonEnum::Button_Tab_Heroine).Click.Add([] { UIManager::GetInstance().Open("HeroineUI"); });
  for (const ButtonEnum close :
       {ButtonEnum::Button_W_Info_Close, ButtonEnum::Button_W_Tower_Close, ButtonEnum::Button_W_Town_Close}) {
    ButtonOf(close).Click.Add({this, &CampaignMapUIManager::OnCloseWindow});
  }
  for (const ButtonEnum play : {ButtonEnum::Button_W_Info_Play, ButtonEnum::Button_W_Tower_Play}) {
    ButtonOf(play).Click.Add(this, [this] { CampaignPlaySystem::OnEnter(selected); });
  }
  ButtonOf(ButtonEnum::Button_W_Info_Quick).Click.Add({this, &CampaignMapUIManager::OnQuick});
  ButtonExtension::OnAddButtonRepeat(ButtonOf(ButtonEnum::Button_W_Info_Quick));
  ButtonOf(ButtonEnum::Button_W_Town_Enter).Click.Add({this, &CampaignMapUIManager::OnTown});
  for (const std::string& key : Points().Keys()) {
    if (!IsOnMap(key)) {
      const std::string number = std::to_string(NumberOf(key));
      CustomLog::ErrorStop("scenes/campaign.txt: there is no Stop_" + number + " or Way_" + number + " for " + key);
      continue;
    }
    StopOf(key).Get<Button>()->Click.Add(this, [this, key] { OnPoint(key); });
    StopOf(key).Find("Set_Title")->Get<Text>()->SetText(Info::GetCampaignName(key));
  }
  finds.Make("ItemSlot", SlotContentOf(SlotContentEnum::Slot_Content_Item), {}, &FillFind);
  fieldFinds.Make("ItemSlot", SlotContentOf(SlotContentEnum::Slot_Content_Field), {}, &FillFind);
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, &CampaignMapUIManager::OnRefreshPoints});
}

void CampaignMapUIManager::OnOpenUI() {
  if (!Info::GetLock().IsOpenOrTell()) return;
  Record::OnFirstCheckNewOrCharge();
  SkinView::TryOn(ObjectOf(GetObjectEnum::Get_Player_Avatar), "");
  ShowScreen({this, &CampaignMapUIManager::OnCloseUI});
  StandAt(standsAt.empty() ? Record::GetCurrentWorldPositionCampaignKey() : standsAt);
  OnRefreshUI();
}

void CampaignMapUIManager::OnCloseUI() {
  OnCloseWindow();
  HideScreen({this, &CampaignMapUIManager::OnCloseUI});
}

void CampaignMapUIManager::OnPoint(const std::string& campaignKey) {
  const CampaignInfo& point = Info::GetCampaignInfo(campaignKey);
  if (!point.Is_Use || !Info::GetLock(campaignKey).IsOpenOrTell()) return;
  if (Check::IsOver(campaignKey)) return Alert::FlowNotice::Key("Lang_Campaign_Map_UI_Alert_Asleep");
  if (point.Campaign_Point_Type == Boss) return CampaignBossUIMgr->OnOpenUI(campaignKey);
  if (point.Campaign_Point_Type == Puzzle) return CampaignPuzzleUIMgr->OnOpenUI(campaignKey);
  selected = campaignKey;
  OnRefreshUI();
  const WindowEnum window = TownSystem::IsFoughtOn(campaignKey)  ? WindowEnum::Window_Town
                            : point.Campaign_Point_Type == Tower ? WindowEnum::Window_Tower
                                                                 : WindowEnum::Window_Info;
  ShowWindow(window, {this, &CampaignMapUIManager::OnCloseWindow});
}

Object* CampaignMapUIManager::FindNextPress() const {
  const std::string next = Check::GetStopAhead();
  if (selected.empty()) return next.empty() || !IsOnMap(next) ? nullptr : &StopOf(next);
  const bool isTown = TownSystem::IsFoughtOn(selected);
  const bool isTower = Info::GetCampaignInfo(selected).Campaign_Point_Type == Tower;
  const auto [play, close] = isTown    ? std::pair(ButtonEnum::Button_W_Town_Enter, ButtonEnum::Button_W_Town_Close)
                             : isTower ? std::pair(ButtonEnum::Button_W_Tower_Play, ButtonEnum::Button_W_Tower_Close)
                                       : std::pair(ButtonEnum::Button_W_Info_Play, ButtonEnum::Button_W_Info_Close);
  return &ButtonOf(selected == next ? play : close).GetObject();
}

void CampaignMapUIManager::OnCloseWindow() {
  for (const WindowEnum window : {WindowEnum::Window_Info, WindowEnum::Window_Tower, WindowEnum::Window_Town}) {
    HideWindow(window, {this, &CampaignMapUIManager::OnCloseWindow});
  }
  selected.clear();
  ShowHero();
}

void CampaignMapUIManager::OnRefreshUI() {
  OnRefreshPoints();
  ShowHero();
  if (selected.empty()) return;
  const bool isTower = Info::GetCampaignInfo(selected).Campaign_Point_Type == Tower;
  TownSystem::IsFoughtOn(selected) ? ShowTown() : isTower ? ShowTower() : OnRefreshInfo();
}

// A closed one is grey, a way that leads to an open one gold. A dot shows where the road goes on, and who wants to say
// thanks.
void CampaignMapUIManager::ShowStops() {
  for (const auto& [key, point] : Points()) {
    if (!IsOnMap(key)) continue;
    Object& stop = StopOf(key);
    const bool isOpen = point.Is_Use && Info::GetLock(key).IsOpen();
    stop.Find("Closed")->SetActive(!isOpen);
    stop.Find("Done")->SetActive(Check::IsOver(key));
    stop.Find("Get_Dot")->SetActive(isOpen &&
                                    (!Check::IsDone(key) || CampaignNpcCheckSystem::IsThanksDueOnMap(point.Map_Key)));
    stop.Find("Set_Title")->Get<Text>()->SetColor(isOpen ? Color{} : Far);
    TintPart(stop, point.Is_Use ? Color{} : Color{0, 0, 0});
    if (Object* way = WayOf(key)) way->Find("Gold")->SetActive(isOpen);
  }
}

// What changes by itself: journey points come back, and the fight at home opens the road.
void CampaignMapUIManager::OnRefreshPoints() {
  ShowStops();
  ObjectOf(GetObjectEnum::Get_Heroine_Grow).SetActive(CampaignHeroineCheckSystem::IsPossibleUpgradeEvenOne());
  ButtonOf(ButtonEnum::Button_Tab_Heroine)
      .SetStyle(CampaignHeroineCheckSystem::LockNow().IsOpen() ? "blue" : "off");  // a press tells where she is
  TextOf(TextEnum::Set_Campaign_Time)
      .SetText(GetDateTime::GetCountryMonthDayHour(GetDateTime::GetCampaignHistoryTime()));
  ShowJourneyPoints(TextOf(TextEnum::Set_Goods_Amount), TextOf(TextEnum::Set_Charge_Timer));
  if (selected.empty()) return;
  for (const ButtonEnum play :
       {ButtonEnum::Button_W_Info_Play, ButtonEnum::Button_W_Info_Quick, ButtonEnum::Button_W_Tower_Play}) {
    ShowJourneyPrice(ButtonOf(play).GetObject(), selected);
  }
}

void CampaignMapUIManager::OnRefreshInfo() {
  const CampaignInfo& point = Info::GetCampaignInfo(selected);
  const int level = Record::GetCampaignLevel(selected);
  TextOf(TextEnum::Set_W_Info_Point_Name).SetText(Info::GetCampaignName(selected));
  TextOf(TextEnum::Set_W_Info_Point_Level).SetText(Level(level));
  TextOf(TextEnum::Set_W_Info_Description).SetText(GetWord::Key(point.Description_Language_Key));
  ImageOf(ImageEnum::Set_W_Info_Type_Icon).SetPicture(Info::GetCampaignPointTypeSprite(selected));
  finds.Show(FindsAt(selected));
  ButtonOf(ButtonEnum::Button_W_Info_Play).SetStyle(Check::IsLevelMax(selected) ? "off" : "gold");  // a press tells why
  ButtonOf(ButtonEnum::Button_W_Info_Quick).GetObject().SetActive(Check::IsDone(selected));
}

void CampaignMapUIManager::ShowTower() {
  const CampaignTowerInfo& tower = CampaignSTO::GetInstance().CampaignTowerInfoDic.at(selected);
  const int level = Record::GetCampaignLevel(selected);
  TextOf(TextEnum::Set_W_Tower_Point_Name).SetText(Info::GetCampaignName(selected));
  TextOf(TextEnum::Set_W_Tower_Point_Level).SetText(Level(level) + " / " + std::to_string(tower.Max_Level));
  TextOf(TextEnum::Set_W_Tower_Description)
      .SetText(GetWord::Key(Info::GetCampaignInfo(selected).Description_Language_Key));
  ImageOf(ImageEnum::Set_W_Tower_Monster_Profile)
      .SetPicture(MonsterSpawnPackInfoSystem::GetSpawnPackFirstMonsterProfileSprite(tower.Monster_Spawn_Key));
  ImageOf(ImageEnum::Set_W_Tower_Girl_Profile)
      .SetPicture(GetSprite::ItemIcon(Info::GetCampaignTowerRewardItemList(selected, tower.Max_Level).front().ItemKey));
}

void CampaignMapUIManager::ShowTown() {
  TextOf(TextEnum::Set_W_Town_Name).SetText(Info::GetCampaignName(selected));
  TextOf(TextEnum::Set_W_Town_Description)
      .SetText(GetWord::Key(Info::GetCampaignInfo(selected).Description_Language_Key));
  ImageOf(ImageEnum::Set_W_Town_Icon).SetPicture(Info::GetCampaignPointTypeSprite(selected));
  std::vector<ItemInventoryData> left = FindsAt(selected);
  SlotContentOf(SlotContentEnum::Slot_Content_Field).SetActive(!left.empty());
  fieldFinds.Show(std::move(left));
  TextOf(TextEnum::Set_W_Town_Enter)
      .SetText(GetWord::Key(TownSystem::GetTown() == selected ? "Lang_Campaign_Map_UI_Button_W_Town_Leave"
                                                              : "Lang_Content_Dungeon_UI_Button_Dungeon_Play"));
}

void CampaignMapUIManager::OnQuick() {
  if (!CampaignPlaySystem::OnQuickPlay(selected)) UpdateManager::GetInstance().ButtonRepeatSys->OnStopRepeat();
  OnRefreshUI();
}

void CampaignMapUIManager::OnTown() {
  TownSystem::GetTown() == selected ? TownSystem::OnLeave() : TownSystem::OnEnter(selected);
}

// --- The hero. He is away while a window is open, and then goes on from where he was seen last ---

void CampaignMapUIManager::ShowHero() {
  ObjectOf(GetObjectEnum::Get_Player_Avatar).SetActive(selected.empty());
  const bool isThere = standsAt == Record::GetCurrentWorldPositionCampaignKey();
  if (!selected.empty() || isThere || walk.IsRunning()) return;
  walk = Walk();
  walk.TieTo(GetObject());
}

void CampaignMapUIManager::StandAt(const std::string& campaignKey) {
  standsAt = campaignKey;
  for (const GetObjectEnum part : {GetObjectEnum::Get_Here, GetObjectEnum::Get_Player_Avatar}) {
    UIRect::Of(ObjectOf(part))->Offset = PlaceOf(campaignKey);
  }
}

Routine CampaignMapUIManager::Walk() {
  Object& hero = ObjectOf(GetObjectEnum::Get_Player_Avatar);
  const std::string goal = Record::GetCurrentWorldPositionCampaignKey();
  while (standsAt != goal) {
    const std::string next = Info::GetNextStop(standsAt, goal);
    const Vec2 place = PlaceOf(next);
    const float length = (place - UIRect::Of(hero)->Offset).Length();
    co_await HopTo(hero, place, std::max(1.f, std::round(length / HopLength)), HopSeconds);
    StandAt(next);
  }
  hero.LocalScale = {1, 1, 1};
}

// As seen from the first point, beside which the scene has put the hero.
Vec2 CampaignMapUIManager::PlaceOf(std::string_view campaignKey) const {
  const Rect first = UIRect::Of(StopOf(Points().Keys().front()))->Frame();
  const Rect place = UIRect::Of(StopOf(campaignKey))->Frame();
  return {place.X - first.X, place.Y - first.Y};
}

bool CampaignMapUIManager::IsOnMap(std::string_view campaignKey) const {
  const std::string number = std::to_string(NumberOf(campaignKey));
  const bool hasWay = Info::GetPointBefore(campaignKey).empty() || GetObject().Find("Way_" + number);
  return hasWay && GetObject().Find("Stop_" + number);
}

Object& CampaignMapUIManager::StopOf(std::string_view campaignKey) const {
  return PartOf("Stop_", campaignKey);
}

Object* CampaignMapUIManager::WayOf(std::string_view campaignKey) const {
  return Info::GetPointBefore(campaignKey).empty() ? nullptr : &PartOf("Way_", campaignKey);
}

Object& CampaignMapUIManager::PartOf(const std::string& kind, std::string_view campaignKey) const {
  const std::string name = kind + std::to_string(NumberOf(campaignKey));
  if (Object* part = GetObject().Find(name)) return *part;
  throw std::runtime_error("scenes/campaign.txt: there is no " + name + " for " + std::string(campaignKey));
}

}  // namespace Tovalen
