#include "GameFixture.h"
#include "common/GetDataRealTime.h"
#include "common/words/GetWord.h"
#include "data/DataManager.h"
#include "data/records/PartnerRecords.h"
#include "data/tables/ItemSTO.h"
#include "engine/scene/Object.h"
#include "engine/ui/ScreenInput.h"
#include "engine/ui/ScreenScript.h"
#include "item/ItemInventory.h"
#include "item/ui/ItemToasts.h"
#include "partner/ui/ToastGetPartnerPopupUI.h"
#include "shell/ToastBattlePowerUI.h"
#include "stat/StatBattlePower.h"

namespace Tovalen {
namespace {

class ToastsTest : public GameFixture {
 protected:
  ToastsTest() {
    Start();
    RunUntil([&] { return IsShown("ServerSelectUI/Button_Start"); });  // nothing else is won here
  }

  static ToastItems Items(size_t count) {
    ToastItems items;
    for (const auto& [key, info] : ItemSTO::GetInstance().ItemInfoDic) {
      if (items.size() < count) items.push_back({key, 1});
    }
    EXPECT_EQ(items.size(), count);
    return items;
  }

  static size_t ShownIn(const std::string& list) {
    const Object* parent = FindOnScreen(list);
    if (!parent || !parent->IsActiveInHierarchy()) return 0;
    size_t count = 0;
    for (size_t i = 0; i < parent->ChildCount(); ++i) count += parent->Child(i).IsActive();
    return count;
  }

  void PressBack() {
    ScreenInput::Get().SetBackHeld(true);
    Run(0.1);
    ScreenInput::Get().SetBackHeld(false);
    Run(0.3);
  }
};

TEST_F(ToastsTest, LinesFlowOneAfterTheOtherAndFade) {
  const std::string list = "ToastGetItemUI/Slot_Content_List";
  Alert::ItemGet::ToastList(Items(3));
  const std::pair<double, size_t> counts[] = {{0.1, 1}, {0.3, 2}, {0.5, 3}, {1.9, 3}, {2.1, 2}, {2.3, 1}, {2.5, 0}};
  double now = 0;
  for (const auto& [time, count] : counts) {
    Run(time - std::exchange(now, time));
    EXPECT_EQ(ShownIn(list), count) << time;
  }
  EXPECT_FALSE(IsShown("ToastGetItemUI"));

  GetDataRealTime.IsPowerSaveMode = true;
  Alert::ItemGet::ToastList(Items(3));
  GetDataRealTime.IsPowerSaveMode = false;
  Run(0.3);
  EXPECT_FALSE(IsShown("ToastGetItemUI"));
}

TEST_F(ToastsTest, WhatAWindowGaveIsStillReadWhenItHasClosed) {
  Alert::ItemGet::ToastPop(Items(1));
  Alert::ItemGet::ToastList(Items(1));
  Run(0.3);
  PressBack();
  Alert::ItemGet::ToastList(Items(1));
  Run(0.3);
  EXPECT_FALSE(IsShown("ToastGetItemPopupUI"));
  EXPECT_EQ(ShownIn("ToastGetItemUI/Slot_Content_List"), 2u);
}

TEST_F(ToastsTest, EachCloseShowsTheNextPage) {
  const auto expectPages = [&](const std::string& screen, const std::vector<size_t>& pages) {
    bool isByKey = false;
    for (const size_t count : pages) {
      EXPECT_EQ(ShownIn(screen + "/Slot_Content_Item"), count);
      Run(0.3);
      std::exchange(isByKey, !isByKey) ? PressBack() : TapOn(screen + "/Button_Close");
    }
    Run(0.3);
    EXPECT_FALSE(IsShown(screen));
  };
  for (const auto& [count, pages] :
       std::vector<std::pair<size_t, std::vector<size_t>>>{{85, {40, 40, 5}}, {41, {40, 1}}, {40, {40}}, {1, {1}}}) {
    Alert::ItemGet::ToastPop(Items(count), "  ");
    EXPECT_EQ(TextAt("ToastGetItemPopupUI/Set_Explain_Description"), "This is all yours.");
    expectPages("ToastGetItemPopupUI", pages);
  }

  ItemContainerRecordSystem::OnClearHighGradeItemList();
  ToastGetBestItemUIMgr->OnOpenUI();
  EXPECT_FALSE(IsShown("ToastGetBestItemUI"));
  for (const ItemInventoryStruct& item : Items(95)) ItemContainerRecordSystem::OnAddHighGradeItem(item.ItemKey);
  ToastGetBestItemUIMgr->OnOpenUI();
  expectPages("ToastGetBestItemUI", {40, 40, 15});
  EXPECT_FALSE(IsShown("ChoicePopupUI"));  // no press fell through to what lies below
}

TEST_F(ToastsTest, OfDelayedPopupsTheLastOneOpens) {
  std::string opened;
  ToastGetItemPopupUIMgr->OnOpenUI(Items(3), "first", 1, Action::Free([&] { opened += "first"; }));
  Run(0.5);
  ToastGetItemPopupUIMgr->OnOpenUI(Items(2), "second", 1, Action::Free([&] { opened += "second"; }));
  Run(0.8);
  EXPECT_FALSE(IsShown("ToastGetItemPopupUI"));
  Run(1);
  EXPECT_EQ(opened, "second");
  EXPECT_EQ(TextAt("ToastGetItemPopupUI/Set_Explain_Description"), "second");
  EXPECT_EQ(ShownIn("ToastGetItemPopupUI/Slot_Content_Item"), 2u);
}

TEST_F(ToastsTest, TellsHowMuchStrongerThePlayerBecame) {
  StartPlaying();
  Run(5);
  EXPECT_FALSE(IsShown("ToastBattlePowerUI"));  // of the first reading nothing is told
  const double before = StatBattlePowerSystem::GetNormalBattlePower();
  ItemInventoryRecordSystem::OnAddItemToInventory("Item_Exp", 100'000);
  EXPECT_TRUE(RunUntil([&] { return IsShown("ToastBattlePowerUI"); }, 10));
  Run(1.5);
  EXPECT_TRUE(IsShown("ToastBattlePowerUI/Get_Up"));
  EXPECT_FALSE(IsShown("ToastBattlePowerUI/Get_Down"));
  const double rise = StatBattlePowerSystem::GetNormalBattlePower() - before;
  EXPECT_EQ(TextAt("ToastBattlePowerUI/Set_Change_Power"), GetWord::ShortNumberNoDot(rise));
  Run(2);
  EXPECT_FALSE(IsShown("ToastBattlePowerUI"));

  ItemInventoryRecordSystem::OnAddItemToInventory("Item_Skill_Active_24", 1);  // nobody wears it
  EXPECT_FALSE(RunUntil([&] { return IsShown("ToastBattlePowerUI"); }, 10));
  EXPECT_GT(StatBattlePowerSystem::GetNormalBattlePower(), before + rise + 1);
}

TEST_F(ToastsTest, NewPartnersComeOneByOne) {
  std::deque<std::string>& partners = DataManager::GetInstance().PartnerContainerUseData->ShowPartnerQueueList;
  partners = {"Item_Partner_01", "Item_Partner_02", "Item_Partner_03"};
  ToastGetPartnerPopupUIMgr->OnOpenUI();
  Run(0.5);
  EXPECT_EQ(TextAt("ToastGetPartnerPopupUI/Set_Partner_Name"), "Bram");
  TapOn("ToastGetPartnerPopupUI/Button_Close");
  Run(0.5);
  EXPECT_EQ(TextAt("ToastGetPartnerPopupUI/Set_Partner_Name"), "Pimo");
  PressBack();
  EXPECT_FALSE(IsShown("ToastGetPartnerPopupUI"));
  EXPECT_EQ(partners, std::deque<std::string>{"Item_Partner_03"});

  StartPlaying();
  partners.clear();  // a quest may bring one, too
  ItemInventoryRecordSystem::OnAddItemToInventory("Item_Partner_Piece_04", 1000);
  EXPECT_TRUE(RunUntil([&] { return IsShown("ToastGetPartnerPopupUI"); }, 10));
}

}  // namespace
}  // namespace Tovalen
