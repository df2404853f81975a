// A window in which somebody speaks: lines one after the other, each with its voice, and something that happens once
// after the last one.
//
//   class DialogueUIManager : public TalkWindow { ... };     // says how a line looks
//
//   BeginTalk({"Boss_Pantry_1", "Boss_Pantry_2"}, {this, &Bear::Fight});
//   OnNextButtonClick();                                     // the second line; after it the fight
#pragma once

#include "common/ui/UIBase.h"
#include "engine/Action.h"
#include "engine/LiveText.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

struct DialogueInfo;

class TalkWindow : public UIBase {
 public:
  void OnNextButtonClick();  // the next line, past the last one the end
  bool IsTalking() const { return !lines.empty(); }
  static bool IsAnybodyTalking();  // in whatever window
  std::string CurrentLineKey() const;  // blank when nobody speaks

 protected:
  void BeginTalk(std::vector<std::string> dialogueKeys, const Action& atEnd);
  void EndTalk();  // at once; without lines, too, since others may wait for it
  void LeaveTalk();  // what would have happened at its end doesn't
  void StopVoice();

  virtual void ShowLine(const DialogueInfo& dialogue) = 0;
  virtual void HideTalk() = 0;
  virtual bool IsToHear(const std::string&) { return true; }  // the voice of the line with this key
  virtual float Pitch() const = 0;  // of voices, in all languages but their own

 private:
  void ShowCurrent();
  Routine Speak(std::string voiceKey);

  std::vector<std::string> lines;
  size_t line = 0;  // on the screen
  Action end;
  Routine speaking;
};

namespace Talk {

// "{Name}" in a text is the player.
LiveText Words(const std::string& languageKey);

// Who speaks. The hero looks as he is dressed now.
std::string Portrait(const DialogueInfo& dialogue);

}  // namespace Talk

}  // namespace Tovalen
