#include "common/ui/HelpPopupUI.h"

#include "common/CustomLog.h"
#include "common/GetDataRealTime.h"
#include "common/GetDateTime.h"
#include "common/items/GetSprite.h"
#include "common/words/GetWord.h"
#include "data/tables/CampaignSTO.h"
#include "data/tables/EventSTO.h"
#include "data/tables/HelpSTO.h"
#include "data/tables/ItemGachaSTO.h"
#include "data/tables/ItemSTO.h"
#include "data/tables/PetSummonSTO.h"
#include "data/tables/SettingSTO.h"
#include "data/tables/SpinSTO.h"
#include "data/tables/TreasureBoxSTO.h"
#include "engine/OpenUrl.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {

Screen<HelpPopupUIManager> HelpPopupUIMgr{"HelpPopupUI"};

namespace {

constexpr int MinutesPerHour = 60;

// Texts may name what the game knows better than they do.
std::string FillPlaces(std::string text) {
  const auto& kitchen = EventSTO::GetInstance().EventSlotMachineInfoDic;
  const std::pair<std::string_view, std::string> places[] = {
      {"{AUTO_RESET_TIME}", GetDateTime::GetUtcZeroTimeToLocalStr()},
      {"{OFFLINE_MAX_TIME}", std::to_string(SettingSTO::GetInstance().IdleRewardMaxMinutes / MinutesPerHour)},
      {"{EVENT_SLOTMACHINE_AMOUNT}", std::to_string(kitchen.empty() ? 0 : (*kitchen.begin()).Value.Charge_Point)},
      {"{ESCAPE_ROOM_DOORS}", std::to_string(EventSTO::GetInstance().EventEscapeRoomSetting.Daily_Charge_Point)},
  };
  for (const auto& [place, with] : places) {
    for (size_t at = 0; (at = text.find(place, at)) != text.npos; at += with.size()) {
      text.replace(at, place.size(), with);
    }
  }
  return text;
}

using Weights = std::vector<std::pair<LiveText, double>>;

void AddShares(std::vector<HelpRow>& rows, const Weights& weights) {
  double sum = 0;
  for (const auto& [name, weight] : weights) sum += weight;
  for (const auto& [name, weight] : weights) {
    rows.push_back({.Name = name, .Value = ChanceText(weight / std::max(sum, 1.0))});
  }
}

LiveText NameAndAmount(const std::string& itemKey, int64_t amount) {
  return LiveText::Of([=] { return GetWord::ItemName(itemKey) + " ×" + std::to_string(amount); });
}

// The grades at each level of a draw.
void AddGrades(std::vector<HelpRow>& rows, std::string_view draw) {
  rows.push_back({.Description = GetWord::Key("Lang_Help_Popup_UI_Same_Chance"), .Icon = "🎲"});
  for (const ItemGachaRateInfo& level : ItemGachaSTO::GetInstance().GachaRateList) {
    if (level.Gacha_Info_Key != draw) continue;
    rows.push_back({.Title = GetWord::Key("Lang_Help_Popup_UI_Draw_Level", {level.Level})});
    Weights grades;
    for (const int weight : level.Grade_Rates) {
      grades.emplace_back(GetWord::Key("Lang_Default_UI_Class_Grade_" + std::to_string(grades.size() + 1)), weight);
    }
    AddShares(rows, grades);
  }
}

// The windows of the slot machine: two for prizes, and one that multiplies them.
void AddReels(std::vector<HelpRow>& rows) {
  using enum EventSlotMachineSlotEnum;
  for (const EventSlotMachineSlotEnum reel : {FirstReward, SecondReward, MultiplePer}) {
    rows.push_back({.Title = GetWord::Key("Lang_Help_Slot_Machine_Window", {static_cast<int>(reel)})});
    Weights prizes;
    for (const auto& [key, slot] : EventSTO::GetInstance().EventSlotMachineSlotInfoDic) {
      if (slot.Slot_Type != reel) continue;
      prizes.emplace_back(reel == MultiplePer ? LiveText("×" + std::to_string(slot.Reward_Item_Amount))
                                              : NameAndAmount(slot.Reward_Item_Key, slot.Reward_Item_Amount),
                          slot.Gacha_Rate);
    }
    AddShares(rows, prizes);
  }
}

// Of all that is won by a single draw. One of the keys is filled.
Weights PrizesOf(const HelpRateInfo& help) {
  Weights prizes;
  const auto addBox = [&prizes](const auto* box) {
    if (!box) return;
    for (const auto& row : box->GachaDataList) {
      prizes.emplace_back(GetWord::ItemName(row.Result_Item_Key), row.Drop_Rate);
    }
  };
  const auto addPack = [&prizes](const std::string& packKey, double weight) {
    const ItemPackRowData& item = ItemSTO::GetInstance().ItemPackDic.at(packKey).front();
    prizes.emplace_back(NameAndAmount(item.Item_Key, item.Item_Amount), weight);
  };
  addBox(ItemSTO::GetInstance().ItemRandomBoxInfoDic.Find(help.Random_Box_Item_Key));
  addBox(ItemSTO::GetInstance().ItemPieceBoxInfoDic.Find(help.Random_Box_Item_Key));
  for (const auto& [key, row] : PetSummonSTO::GetInstance().PetSummonRateInfoDic) {
    if (!row.Is_Use || help.Summon_Rate_Group_Key.empty() || row.Rate_Group_Key != help.Summon_Rate_Group_Key) continue;
    prizes.emplace_back(GetWord::ItemName(row.Item_Key), row.Get_Rate);
  }
  for (const TreasureBoxGachaData& row : TreasureBoxSTO::GetInstance().TreasureBoxGachaList) {
    if (help.Treasure_Box_Gacha_Key.empty() || row.Gacha_Key != help.Treasure_Box_Gacha_Key) continue;
    prizes.emplace_back(NameAndAmount(row.Drop_Item_Key, row.Drop_Item_Amount), row.Drop_Rate);
  }
  for (const auto& [key, prize] : SpinSTO::GetInstance().SpinRouletteRewardInfoDic) {
    if (!help.Spin_Roulette_Key.empty()) addPack(prize.Reward_Item_Pack_Key, prize.Chance_Rate);
  }
  for (const RouletteRowData& prize : EventSTO::GetInstance().RouletteDataList) {
    if (!help.Roulette_Key.empty()) addPack(prize.Reward_Item_Pack_Key, prize.Select_Rate);
  }
  if (const DiceMarbleInfo* dice = EventSTO::GetInstance().DiceMarbleInfoDic.Find(help.Dice_Marble_Key)) {
    for (const float weight : dice->Dice_Number_Rates) {
      prizes.emplace_back(GetWord::Key("Lang_Help_Dice_Marble_Face", {prizes.size() + 1}), weight);
    }
  }
  for (const auto& [key, block] : EventSTO::GetInstance().EventBingoCellRewardInfoDic) {
    if (!help.Bingo_Key.empty()) addPack(block.Reward_Item_Pack_Key, 1);
  }
  for (const auto& [key, window] : EventSTO::GetInstance().BoardRouletteRewardInfoDic) {
    if (!help.Board_Roulette_Key.empty()) addPack(window.Reward_Item_Pack_Key, window.Select_Rate);
  }
  for (const auto& [key, prize] : CampaignSTO::GetInstance().CampaignBossRewardInfoDic) {
    if (!help.Campaign_Boss_Key.empty()) addPack(prize.Reward_Item_Pack_Key, prize.Pick_Rate);
  }
  return prizes;
}

std::vector<HelpRow> RowsOf(const HelpRateInfo& help) {
  std::vector<HelpRow> rows;
  if (!help.Gacha_Info_Key.empty()) AddGrades(rows, help.Gacha_Info_Key);
  if (!help.Slot_Machine_Key.empty()) AddReels(rows);
  AddShares(rows, PrizesOf(help));
  return rows;
}

std::vector<HelpRow> RowsOf(const HelpIconInfo& help) {
  std::vector<HelpRow> rows;
  for (const HelpIconRowData& row : help.HelpList) {
    const auto say = [key = row.Desc_Language_Key] { return FillPlaces(GetWord::Key(key)); };
    rows.push_back({.Description = LiveText::Of(say), .Icon = GetSprite::Path(row.Icon_Address)});
  }
  return rows;
}

}  // namespace

std::string ChanceText(double share) {
  const double percent = share * 100;
  const int size = percent > 0 ? static_cast<int>(std::floor(std::log10(percent))) : 0;
  return FormatNumber(RoundHalfEven(percent, std::clamp(2 - size, 0, 9)), "0.#########") + "%";
}

void HelpPopupSlotUIEntity::OnUpdateUI(const HelpRow& row) {
  TextOf(TextEnum::Set_Title).SetText(row.Title);
  TextOf(TextEnum::Set_Rate_Name).SetText(row.Name);
  TextOf(TextEnum::Set_Rate_Value).SetText(row.Value);
  TextOf(TextEnum::Set_Description).SetText(row.Description);
  ImageOf(ImageEnum::Set_Icon).SetPicture(row.Icon);
  ObjectOf(GetObjectEnum::Get_Title_Layer).SetActive(!row.Title.empty());
  ObjectOf(GetObjectEnum::Get_Rate_Layer).SetActive(!row.Name.empty());
  ObjectOf(GetObjectEnum::Get_Icon_Layer).SetActive(!row.Description.empty());
}

void HelpPopupUIManager::OnInit() {
  ButtonOf(ButtonEnum::Close_Button).Click.Add({this, &HelpPopupUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Detail_Korean_Guide).Click.Add([] { OpenUrl(GetWord::Key("URL_Detail_Korean_Guide")); });
  rows.Make("HelpPopupSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_List), nullptr,
            [](HelpPopupSlotUIEntity& slot, const HelpRow& row) { slot.OnUpdateUI(row); });
}

void HelpPopupUIManager::OnOpenUI(std::string_view helpKey) {
  if (GetWord::IsNullOrWhiteSpace(helpKey)) return;
  const HelpRateInfo* rates = HelpSTO::GetInstance().HelpRateInfoDic.Find(helpKey);
  const HelpIconInfo* rules = HelpSTO::GetInstance().HelpIconInfoDic.Find(helpKey);
  if (!rates && !rules) CustomLog::ErrorStop("GetRateInfo Fault Key : " + std::string(helpKey));
  const std::string title = rates   ? rates->Title_Language_Key
                            : rules ? rules->Title_Language_Key
                                    : "Lang_Default_Notice";
  TextOf(TextEnum::Set_Title).SetText(GetWord::Key(title));
  std::vector<HelpRow> all = rules ? RowsOf(*rules) : std::vector<HelpRow>();
  if (rates) std::ranges::move(RowsOf(*rates), std::back_inserter(all));
  rows.Show(std::move(all));
  ObjectOf(GetObjectEnum::Get_Empty_Layer).SetActive(rows.Rows().empty());
  // The law there asks for all chances in detail.
  ButtonOf(ButtonEnum::Button_Detail_Korean_Guide)
      .GetObject()
      .SetActive(rates && GetDataRealTime.LanguageUse == SystemLanguage::Korean);
  ObjectOf(GetObjectEnum::Get_Scroll).Get<ScrollView>()->SetVerticalPosition(1);
  ShowPopup({this, &HelpPopupUIManager::OnCloseUI});
}

}  // namespace Tovalen
