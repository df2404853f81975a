#include "content/ui/ContentStoryUI.h"

#include "common/items/GetSprite.h"
#include "common/ui/Alert.h"
#include "common/ui/GetScrollRect.h"
#include "common/ui/HelpPopupUI.h"
#include "common/words/GetWord.h"
#include "content/Story.h"
#include "content/ui/ContentInventoryUI.h"
#include "data/tables/HelpSTO.h"
#include "data/tables/StorySTO.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {

Screen<ContentStoryUIManager> ContentStoryUIMgr{"ContentStoryUI"};

using Check = StoryCheckSystem;

void ContentStoryEpisodeSlotUIEntity::OnUpdateUI(const std::string& episodeKey) {
  EpisodeKey = episodeKey;
  const StoryEpisodeInfo& episode = StorySTO::GetInstance().StoryEpisodeInfoDic.at(episodeKey);
  const bool isClear = Check::IsClear(episodeKey);
  const std::vector<ItemInventoryData> rewards = StoryDataInfoSystem::GetClearRewardItemList(episodeKey);
  TextOf(TextEnum::Set_Episode_Name)
      .SetText(GetWord::Key(episode.Story_Episode_Lang_Key, {GetWord::ItemName(episode.Partner_Key)}));
  ImageOf(ImageEnum::Set_Partner_Icon).SetPicture(GetSprite::ItemIcon(episode.Partner_Key));
  ObjectOf(GetObjectEnum::Get_Cleared_Layer).SetActive(isClear);
  ObjectOf(GetObjectEnum::Get_Lock_Layer).SetActive(!Check::IsPassedPrevEpisode(episodeKey));
  ObjectOf(GetObjectEnum::Get_Reward_Panel).SetActive(!isClear && !rewards.empty());
  if (rewards.empty()) return;
  ImageOf(ImageEnum::Set_Reward_Icon).SetPicture(GetSprite::ItemIcon(rewards.front().ItemKey));
  TextOf(TextEnum::Set_Reward_Amount).SetText(std::to_string(rewards.front().Amount));
}

void ContentStoryUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &ContentStoryUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Guide).Click.Add({this, [] { Alert::Help::Key(HelpKeyEnum::Help_Friends_Story); }});
  episodes.Make(
      "ContentStoryEpisodeSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Episode),
      [this](ContentStoryEpisodeSlotUIEntity& slot) {
        Button& button = slot.ButtonOf(ContentStoryEpisodeSlotUIEntity::ButtonEnum::Button_Select_Episode);
        button.Click.Add({&slot, [&slot] { StoryPlaySystem::OnStartStory(slot.EpisodeKey); }});
      },
      [](ContentStoryEpisodeSlotUIEntity& slot, const std::string& key) { slot.OnUpdateUI(key); });
  ContentInventoryUIManager::DotWhile("Content_Story", &Check::IsPossiblePlayAnyone);
}

void ContentStoryUIManager::OnOpenUI() {
  if (!ContentInventoryUIManager::IsOpenOrTell("Content_Story")) return;
  episodes.Show(StorySTO::GetInstance().StoryEpisodeInfoDic.Keys());
  ShowScreen({this, &ContentStoryUIManager::OnCloseUI});
  const auto next = std::ranges::find(episodes.Slots(), StoryDataInfoSystem::GetNextEpisodeKey(),
                                      &ContentStoryEpisodeSlotUIEntity::EpisodeKey);
  if (next == episodes.Slots().end()) return;
  ScrollView& scroll = *ObjectOf(GetObjectEnum::Get_Scroll_View_Story).Get<ScrollView>();
  GetScrollRect::OnSetVerticalScrollToTarget(scroll, (*next)->GetObject(), 0.5f);
}

}  // namespace Tovalen
