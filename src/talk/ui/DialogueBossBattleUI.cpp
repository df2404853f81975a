/*
 * Shows short remarks in a ring of slots while a boss is being fought, and fades them out again.
 * OnOpenUI starts the Talk routine, which waits for a living boss, then asks BossTalk for a line
 * at random intervals and passes it to OnShowDialogue. That fills the next slot, whose own tween
 * hides it later. The button flips isOn, which decides both whether lines are asked for and
 * whether the layer and its strip of the screen are there.
 */
#include "talk/ui/DialogueBossBattleUI.h"

#include "common/GetDataRealTime.h"
#include "common/items/GetSprite.h"
#include "common/sound/PlaySound.h"
#include "common/words/GetWord.h"
#include "data/tables/DialogueSTO.h"
#include "engine/loop/FrameTime.h"
#include "engine/loop/Tween.h"
#include "engine/ui/Widgets.h"
#include "monster/MonsterEntity.h"
#include "monster/MonsterInfo.h"
#include "partner/Partner.h"
#include "skin/Skin.h"
#include "talk/BossTalk.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"

namespace Tovalen {

Screen<DialogueBossBattleUIManager> DialogueBossBattleUIMgr{"DialogueBossBattleUI"};

namespace {

using enum DialogueBossBattleTalkerEnum;

constexpr float StripHeight = 72;  // of one line; a second one stands there for a moment only
constexpr double SecondsInSight = 4, SecondsToFade = 0.4, SecondsBetweenLooks = 0.2;

bool IsFoughtBoss(const ObjectEntity* fighter) {
  const MonsterEntity* monster = fighter->MonsterEnt;
  return monster && monster->IsBoss && monster->IsAlive();
}

bool IsAnyBossThere() {
  return std::ranges::any_of(WorldManager::GetInstance().ObjectEntList, &IsFoughtBoss);
}

std::vector<std::string> FoughtBosses() {
  std::vector<std::string> keys;
  for (const ObjectEntity* fighter : WorldManager::GetInstance().ObjectEntList) {
    if (IsFoughtBoss(fighter)) keys.push_back(fighter->MonsterEnt->MonsterKey);
  }
  return keys;
}

std::string PictureOf(const DialogueBossBattleInfo& line) {
  if (line.Talker_Type == Partner) return GetSprite::ItemIcon(line.Talker_Key);
  if (line.Talker_Type == Boss) return MonsterInfoSystem::GetMonsterProfileSprite(line.Talker_Key);
  return GetSprite::ItemIcon(SkinInfoSystem::GetEquipSkinItemKey());
}

// The hero needs no name.
LiveText WordsOf(const DialogueBossBattleInfo& line) {
  // The lambda keeps a reference to the row, not a copy, so the row has to outlive the text made
  // from it.
  return LiveText::Of([&line] {
    const std::string name = line.Talker_Type == Partner ? GetWord::ItemName(line.Talker_Key)
                             : line.Talker_Type == Boss  ? MonsterInfoSystem::GetMonsterName(line.Talker_Key)
                                                         : LiveText();
    const std::string words = GetWord::Key(line.Talk_Language_Key);
    return name.empty() ? words : "<color=#ffdc6a>" + name + " :</color> " + words;
  });
}

}  // namespace

void DialogueBossBattleSlotUIEntity::OnSay(const DialogueBossBattleInfo& line) {
  TextOf(TextEnum::Set_Nickname_Message).SetText(WordsOf(line));
  ImageOf(ImageEnum::Set_Profile_Icon).SetPicture(PictureOf(line));
  Object& slot = GetObject();
  slot.SetSiblingIndex(static_cast<int>(slot.Parent()->ChildCount()) - 1);  // the newest is the lowest
  slot.SetActive(true);
  // A slot taken over while its last line still waits or fades would otherwise be dimmed and
  // switched off by the old tween.
  fade.Kill();
  UIRect::Of(slot)->Alpha = 1;
  Fade(SecondsInSight);
}

void DialogueBossBattleSlotUIEntity::OnFallSilent() {
  if (!GetObject().IsActive()) return;
  fade.Kill();
  Fade(0);
}

// After the delay the slot takes 0.4 seconds to vanish: a normal line is gone after 4.4 seconds,
// one cut short by OnFallSilent after 0.4. The object is switched off at the end, which is what
// OnFallSilent checks.
void DialogueBossBattleSlotUIEntity::Fade(double afterSeconds) {
  fade = Tween::Alpha(GetObject(), 0, SecondsToFade).SetDelay(afterSeconds).OnComplete({this, [this] {
                                                                                          GetObject().SetActive(false);
                                                                                        }});
}

void DialogueBossBattleUIManager::OnInit() {
  const int count = DialogueSTO::GetInstance().DialogueBossBattleSettingInfo.Max_Slot_Count;
  for (int i = 0; i < count; ++i) {
    Object& slot = MakeSlot("DialogueBossBattleSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_Main));
    slots.push_back(&AddUI<DialogueBossBattleSlotUIEntity>(slot));
  }
  ButtonOf(ButtonEnum::Button_On_Off).Click.Add(this, [this] {
    isOn = !isOn;
    OnRefreshUI();
  });
}

void DialogueBossBattleUIManager::OnOpenUI() {
  for (DialogueBossBattleSlotUIEntity* slot : slots) slot->GetObject().SetActive(false);
  GetObject().SetActive(true);
  ButtonOf(ButtonEnum::Button_On_Off).GetObject().SetActive(false);
  OnRefreshUI();
  talk.Stop();
  talk = Talk().TieTo(GetObject());
}

void DialogueBossBattleUIManager::OnCloseUI() {
  strip.reset();
  GetObject().SetActive(false);
}

void DialogueBossBattleUIManager::OnRefreshUI() {
  strip.reset();
  if (isOn) strip.emplace(StripHeight);
  ObjectOf(GetObjectEnum::Get_Dialogue_Layer).SetActive(isOn);
  ObjectOf(GetObjectEnum::Get_On_Layer).SetActive(isOn);
  ObjectOf(GetObjectEnum::Get_Off_Layer).SetActive(!isOn);
}

Routine DialogueBossBattleUIManager::Talk() {
  const DialogueBossBattleSettingInfo& setting = DialogueSTO::GetInstance().DialogueBossBattleSettingInfo;
  const auto seed = static_cast<uint64_t>(GetDataRealTime.ServerDateTime.Ticks);
  BossTalk said(seed);
  Random pause(seed);
  while (true) {
    co_await Until{&IsAnyBossThere};
    ButtonOf(ButtonEnum::Button_On_Off).GetObject().SetActive(true);
    // This local next is a time and hides the member of that name, which is the index of a slot.
    double next = Time.Game + setting.First_Dialogue_Delay;
    while (IsAnyBossThere()) {
      if (Time.Game >= next) {
        // The next turn is set before a line is looked for, so a turn without one, because the
        // button is off or BossTalk has none, still costs a full interval. With limits of 5 and 8,
        // a turn at 100 puts the next between 105 and 108.
        next = Time.Game + pause.Range(setting.Min_Dialogue_Interval, setting.Max_Dialogue_Interval);
        const DialogueBossBattleInfo* line =
            isOn ? said.Next(FoughtBosses(), PartnerInventoryRecordSystem::GetEquipPartnerKeyList()) : nullptr;
        if (line) OnShowDialogue(*line);
      }
      co_await Seconds(SecondsBetweenLooks);
    }
    for (DialogueBossBattleSlotUIEntity* slot : slots) slot->OnFallSilent();  // what was won flows by here
  }
}

void DialogueBossBattleUIManager::OnShowDialogue(const DialogueBossBattleInfo& line) {
  if (slots.empty()) return;
  slots[next]->OnSay(line);
  // With three slots the order is 0, 1, 2, 0, so the one written longest ago is taken over. The
  // check above keeps the remainder from dividing by zero.
  next = (next + 1) % slots.size();
  PlaySound("Sound_Ui_Button_Click");
}

}  // namespace Tovalen
