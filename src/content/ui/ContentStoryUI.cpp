#include "content/ui/ContentStoryUI.h"

#include "common/items/GetSprite.h"
#include "common/ui/Alert.h"
#include "common/ui/BlackWallUI.h"
#include "common/ui/GetScrollRect.h"
#include "common/ui/HelpPopupUI.h"
#include "common/words/GetWord.h"
#include "content/Story.h"
#include "content/ui/ContentInventoryUI.h"
#include "data/tables/HelpSTO.h"
#include "data/tables/StorySTO.h"
#include "engine/loop/Tween.h"
#include "engine/ui/Widgets.h"
#include "engine/ui/scenes/SceneView.h"
#include "item/ui/ItemToasts.h"
#include "monster/MonsterInfo.h"

namespace Tovalen {

Screen<ContentStoryUIManager> ContentStoryUIMgr{"ContentStoryUI"};

using Check = StoryCheckSystem;

namespace {

struct RoomColors {
  Color Wall, Sheet;
};

constexpr RoomColors Rooms[] = {{{140, 178, 106}, {240, 136, 88}},  {{90, 172, 205}, {76, 205, 200}},
                                {{206, 104, 110}, {88, 154, 238}},  {{196, 116, 246}, {255, 200, 74}},
                                {{238, 152, 104}, {120, 214, 92}},  {{246, 150, 196}, {176, 112, 240}},
                                {{106, 122, 224}, {250, 112, 108}}, {{100, 204, 178}, {246, 126, 190}}};

std::string WhoIsAwake() {
  const StoryEpisodeInfo* next =
      StorySTO::GetInstance().StoryEpisodeInfoDic.Find(StoryDataInfoSystem::GetNextEpisodeKey());
  return next ? "<picture=" + GetSprite::ItemIcon(next->Partner_Key) + "> " + GetWord::ItemName(next->Partner_Key) : "";
}

}  // namespace

void ContentStoryEpisodeSlotUIEntity::OnUpdateUI(const std::string& episodeKey) {
  EpisodeKey = episodeKey;
  const StoryEpisodeInfo& episode = StorySTO::GetInstance().StoryEpisodeInfoDic.at(episodeKey);
  const bool isClear = Check::IsClear(episodeKey), isOpen = Check::IsPassedPrevEpisode(episodeKey);
  const std::vector<ItemInventoryData> rewards = StoryDataInfoSystem::GetClearRewardItemList(episodeKey);
  TextOf(TextEnum::Set_Episode_Name)
      .SetText(GetWord::Key(episode.Story_Episode_Lang_Key, {GetWord::ItemName(episode.Partner_Key)}));
  TextOf(TextEnum::Set_Boss_Name).SetText(MonsterInfoSystem::GetMonsterNameBySpawnPackFirst(episode.Boss_Spanw_Key));
  ObjectOf(GetObjectEnum::Get_Cleared_Layer).SetActive(isClear);
  ObjectOf(GetObjectEnum::Get_Lock_Layer).SetActive(!isOpen);
  ObjectOf(GetObjectEnum::Get_Reward_Panel).SetActive(!isClear && !rewards.empty());
  ShowWhoIsThere(episode, isClear, isOpen);
  SetLight(1, 1);
  if (rewards.empty()) return;
  ImageOf(ImageEnum::Set_Reward_Icon).SetPicture(GetSprite::ItemIcon(rewards.front().ItemKey));
  TextOf(TextEnum::Set_Reward_Amount).SetText(std::to_string(rewards.front().Amount));
}

void ContentStoryEpisodeSlotUIEntity::SetLight(float night, float lamp) {
  UIRect::Of(ObjectOf(GetObjectEnum::Get_Night))->Alpha = night;
  UIRect::Of(ObjectOf(GetObjectEnum::Get_Lamp))->Alpha = lamp;
  UIRect::Of(ObjectOf(GetObjectEnum::Get_Next_Frame))->Alpha = lamp;
}

// Who was helped sleeps, and so does what kept them awake; who comes later is a shape with eyes.
void ContentStoryEpisodeSlotUIEntity::ShowWhoIsThere(const StoryEpisodeInfo& episode, bool isClear, bool isOpen) {
  constexpr float lying = 70;
  constexpr Color dark{8, 6, 24};
  const bool isNext = isOpen && !isClear;
  const RoomColors& colors = Rooms[static_cast<size_t>(episode.Sort_Index - 1) % std::size(Rooms)];
  const std::string_view pose = isClear ? ".nap" : "";
  const std::string why = MonsterSpawnPackInfoSystem::GetSpawnPackFirstMonsterProfileSprite(episode.Boss_Spanw_Key);
  TintPart(ObjectOf(GetObjectEnum::Get_Wall), colors.Wall);
  TintPart(ObjectOf(GetObjectEnum::Get_Sheet), colors.Sheet);
  ImageOf(ImageEnum::Set_Who).SetPicture(GetSprite::ItemIcon(episode.Partner_Key).append(pose));
  ImageOf(ImageEnum::Set_Why).SetPicture(std::string(why).append(pose));
  ImageOf(ImageEnum::Set_Who).Tint = ImageOf(ImageEnum::Set_Why).Tint = isOpen ? Color{} : dark;
  ImageOf(ImageEnum::Set_Why).Turn = isClear ? lying : 0;
  ImageOf(ImageEnum::Set_Awake).SetPicture(why);
  ImageOf(ImageEnum::Set_Awake).GetObject().SetActive(isNext);
  ImageOf(ImageEnum::Set_Why).GetObject().SetActive(!isNext);
  ObjectOf(GetObjectEnum::Get_Lamp).SetActive(isNext);
  ObjectOf(GetObjectEnum::Get_Night).SetActive(isClear);
  ObjectOf(GetObjectEnum::Get_Dark).SetActive(!isOpen);
  ObjectOf(GetObjectEnum::Get_Plate).SetActive(!isNext);
  for (const auto part : {GetObjectEnum::Get_Next_Plate, GetObjectEnum::Get_Next_Frame, GetObjectEnum::Get_Fight}) {
    ObjectOf(part).SetActive(isNext);
  }
}

void ContentStoryUIManager::OnGameStart() {
  ContentInventoryUIManager::DotWhile("Content_Story", &Check::IsNextInReach);
  ContentInventoryUIManager::SayOf("Content_Story", &WhoIsAwake);
}

void ContentStoryUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close).Click.Add({this, &ContentStoryUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Guide).Click.Add(this, [] { Alert::Help::Key(HelpKeyEnum::Help_Friends_Story); });
  episodes.Make(
      "ContentStoryEpisodeSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Episode),
      [](ContentStoryEpisodeSlotUIEntity& slot) {
        Button& button = slot.ButtonOf(ContentStoryEpisodeSlotUIEntity::ButtonEnum::Button_Select_Episode);
        button.Click.Add(&slot, [&slot] { StageStoryPlaySystem::OnStartStory(slot.EpisodeKey); });
      },
      [](ContentStoryEpisodeSlotUIEntity& slot, const std::string& key) { slot.OnUpdateUI(key); });
}

void ContentStoryUIManager::OnOpenUI() {
  if (!ContentInventoryUIManager::IsOpenOrTell("Content_Story")) return;
  episodes.Show(StorySTO::GetInstance().StoryEpisodeInfoDic.Keys());
  ObjectOf(GetObjectEnum::Get_Moon_Asleep).SetActive(!Check::IsPossiblePlayAnyone());
  ShowScreen({this, &ContentStoryUIManager::OnCloseUI});
  const std::string helped = std::exchange(awakeKey, StoryDataInfoSystem::GetNextEpisodeKey());
  if (!helped.empty() && helped != awakeKey) PutOutLamp(helped).TieTo(GetObject());
  const auto next = std::ranges::find(episodes.Slots(), StoryDataInfoSystem::GetNextEpisodeKey(),
                                      &ContentStoryEpisodeSlotUIEntity::EpisodeKey);
  if (next == episodes.Slots().end()) return;
  ScrollView& scroll = *ObjectOf(GetObjectEnum::Get_Scroll_View_Story).Get<ScrollView>();
  GetScrollRect::OnSetVerticalScrollToTarget(scroll, (*next)->GetObject(), 0.5f);
}

Object* ContentStoryUIManager::FindNextPress() const {
  const auto next = std::ranges::find(episodes.Slots(), StoryDataInfoSystem::GetNextEpisodeKey(),
                                      &ContentStoryEpisodeSlotUIEntity::EpisodeKey);
  if (next == episodes.Slots().end()) return nullptr;
  return &(*next)->ButtonOf(ContentStoryEpisodeSlotUIEntity::ButtonEnum::Button_Select_Episode).GetObject();
}

// After a win it gets dark in one room, then the next one lights up.
Routine ContentStoryUIManager::PutOutLamp(std::string helpedKey) {
  constexpr double seconds = 0.8;
  const auto show = [this, helpedKey](double way) {
    const auto night = static_cast<float>(std::min(1.0, way * 2)),
               lamp = static_cast<float>(std::max(0.0, way * 2 - 1));
    for (ContentStoryEpisodeSlotUIEntity* room : episodes.Slots()) {
      if (room->EpisodeKey == helpedKey) room->SetLight(night, 1);
      if (room->EpisodeKey == awakeKey) room->SetLight(1, lamp);
    }
  };
  show(0);
  co_await Until([] { return !BlackWallUIMgr.IsOpen() && !ToastGetItemPopupUIMgr.IsOpen(); });
  Tween::Value(GetObject(), 0, 1, seconds, show).SetEase(Ease::Linear);
}

}  // namespace Tovalen
