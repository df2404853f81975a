#include "partner/ui/PartnerStarUI.h"

#include "common/items/GetSprite.h"
#include "common/sound/PlaySound.h"
#include "common/ui/Alert.h"
#include "common/ui/kit/StatRows.h"
#include "common/words/GetWord.h"
#include "data/records/BattleRecords.h"
#include "data/tables/PartnerSTO.h"
#include "engine/ui/Widgets.h"
#include "partner/Partner.h"
#include "partner/PartnerStars.h"
#include "partner/ui/PartnerInfoUI.h"
#include "partner/ui/PartnerView.h"

namespace Tovalen {

Screen<PartnerStarUIManager> PartnerStarUIMgr{"PartnerStarUI"};

namespace {

// What the last star has changed.
std::vector<Kit::Stat> StatsOfStep(std::string_view partnerKey) {
  const int star = PartnerTranscendenceInfoSystem::GetDisplayStar(partnerKey);
  StatData before, after;
  PartnerTranscendenceInfoSystem::AddStarStats(before, partnerKey, star - 1);
  PartnerTranscendenceInfoSystem::AddStarStats(after, partnerKey, star);
  return Kit::StatRows(before, after);
}

}  // namespace

void PartnerStarUIManager::OnInit() {
  constexpr float size = 164;
  ButtonOf(ButtonEnum::Button_W_Start_Upgrade_Close).Click.Add({this, &PartnerStarUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_W_Transcendence_Cancel).Click.Add({this, &PartnerStarUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_W_Transcendence_Accept).Click.Add({this, &PartnerStarUIManager::OnAccept});
  stats.Make("StatRow", SlotContentOf(SlotContentEnum::Slot_Content_Star_Upgrade_Stat_List), {},
             [](UIBase& slot, const Kit::Stat& stat) { Kit::Fill(slot.GetObject(), stat); });
  needs.Make(SlotContentOf(SlotContentEnum::Slot_Content_Transcendence_Need_Item), size);
}

void PartnerStarUIManager::OnShowOnly(WindowEnum window) {
  WindowOf(WindowEnum::Window_Star_Upgrade_Success).SetActive(window == WindowEnum::Window_Star_Upgrade_Success);
  WindowOf(WindowEnum::Window_Transcendence).SetActive(window == WindowEnum::Window_Transcendence);
  ShowScreen({this, &PartnerStarUIManager::OnCloseUI});
}

void PartnerStarUIManager::OnCloseUI() {
  HideScreen({this, &PartnerStarUIManager::OnCloseUI});
}

void PartnerStarUIManager::OnOpenSuccess(std::string_view key) {
  ImageOf(ImageEnum::Set_Success_Icon).SetPicture(GetSprite::ItemIcon(key));
  TextOf(TextEnum::Set_Success_Name).SetText(GetWord::ItemName(key));
  PartnerView::FillStars(ObjectOf(GetObjectEnum::Get_Success_Stars), key);
  stats.Show(StatsOfStep(key));
  OnShowOnly(WindowEnum::Window_Star_Upgrade_Success);
  PlaySound("Sound_Partner_Piece_20");
}

void PartnerStarUIManager::OnOpenTranscendence(const std::string& key) {
  const PartnerTranscendenceRowData* row = PartnerTranscendenceInfoSystem::GetNextTranscendenceRow(key);
  if (!row) return Alert::FlowNotice::Key("Lang_Default_UI_Max_Level_Over");
  if (!PartnerTranscendenceCheckSystem::IsEnoughTranscendenceLevel(key)) {
    return Alert::FlowNotice::Text(
        GetWord::Key("Lang_Partner_UI_Alert_Transcendence_Need_Level", {row->Required_Current_Level}));
  }
  partnerKey = key;
  std::vector<ItemInventoryData> items{
      {.ItemKey = PartnerInfoSystem::GetPartnerInfo(key)->Piece_Item_Key, .Amount = row->Need_Partner_Piece}};
  for (const ItemInventoryStruct& item : PartnerTranscendenceInfoSystem::GetNeedItemList(*row)) {
    items.push_back({.ItemKey = item.ItemKey, .Amount = item.Amount});
  }
  needs.ShowPrice(items);
  TextOf(TextEnum::Set_Transcendence_Description)
      .SetText(GetWord::Key("Lang_Partner_UI_W_Transcendence_Description", {row->Next_Level_Max}));
  ButtonOf(ButtonEnum::Button_W_Transcendence_Accept)
      .SetStyle(PartnerTranscendenceCheckSystem::IsPossibleTranscendence(key) ? "gold" : "off");  // it tells why
  OnShowOnly(WindowEnum::Window_Transcendence);
}

void PartnerStarUIManager::OnAccept() {
  if (!PartnerTranscendenceRecordSystem::TryTranscend(partnerKey)) return;
  OnCloseUI();
  PartnerInfoUIMgr->OnRefreshUI();
  OnOpenSuccess(partnerKey);
}

}  // namespace Tovalen
