/*
 * Lets the hero or a worn partner say a line while no fight talk is needed. A minute timer calls
 * OnSpeak, which gives up if nobody watches or others are talking, and otherwise draws from the
 * lines BossTalk finds without a boss. The minute count and the last line are shared by all calls.
 */
#include "talk/FieldTalk.h"

#include "common/GetDataRealTime.h"
#include "common/hub/UpdateManager.h"
#include "common/ui/WhenFree.h"
#include "common/words/GetWord.h"
#include "data/tables/DialogueSTO.h"
#include "partner/Partner.h"
#include "stage/StageMode.h"
#include "talk/BossTalk.h"
#include "talk/TalkWindow.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"
#include "world/WorldObjectSearch.h"
#include "world/partner/PartnerEntity.h"
#include "world/player/PlayerEntity.h"
#include "world/ui/TalkBoxUI.h"

namespace Tovalen {
namespace {

constexpr int MinutesOfSilence = 3;

int minutes = 0;
const BossTalk::Line* last = nullptr;

// Expects the player's entity to exist, which OnSpeak checks first. Gives null for a partner who
// isn't on the field.
const ObjectEntity* SpeakerOf(const BossTalk::Line& line) {
  if (line.Talker_Type == DialogueBossBattleTalkerEnum::Player) return WorldManager::GetInstance().PlayerEnt->ObjectEnt;
  const PartnerEntity* partner = PartnerSpawnSystem::GetPartnerEntityByPartnerEntList(line.Talker_Key);
  return partner ? partner->ObjectEnt : nullptr;
}

}  // namespace

void FieldTalk::OnInit() {
  minutes = 0;
  UpdateManager::GetInstance().MinutesTimerChangeEvent.Add([] {
    // Speaks at minutes 3, 6, 9 and so on. An attempt that is turned down isn't made up for before
    // the next third minute.
    if (++minutes % MinutesOfSilence == 0) OnSpeak();
  });
}

void FieldTalk::OnSpeak() {
  const bool isHeard = PlayedMode().IsFarmed && WhenFree::IsLooking() && WorldManager::GetInstance().PlayerEnt;
  if (!isHeard || TalkWindow::IsAnybodyTalking() || TalkBoxUIMgr->IsSomebodySpeaking()) return;
  if (WorldObjectPeopleSystem::IsAnybodyToMeet()) return;  // they have much to say themselves
  // With no boss keys, lines spoken by a boss drop out, and a line meant for a certain boss fits
  // only through its required partner.
  std::vector<const BossTalk::Line*> lines =
      BossTalk::Fitting({}, PartnerInventoryRecordSystem::GetEquipPartnerKeyList());
  // Leaving out the last line prevents a repeat in a row; if it is the sole candidate, this turn
  // stays silent. Dropping lines without a speaker here is what allows SpeakerOf to be
  // dereferenced below.
  std::erase_if(lines, [](const BossTalk::Line* line) { return line == last || !SpeakerOf(*line); });
  if (lines.empty()) return;
  Random chance(static_cast<uint64_t>(GetDataRealTime.ServerDateTime.Ticks));  // the fight keeps its luck
  last = lines[static_cast<size_t>(chance.Range(0, static_cast<int>(lines.size())))];
  TalkBoxUIMgr->OnShowDialogueByTalk(*SpeakerOf(*last), GetWord::Key(last->Talk_Language_Key));
}

}  // namespace Tovalen
