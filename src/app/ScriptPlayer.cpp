#include "app/ScriptPlayer.h"

#include <fcntl.h>
#include <unistd.h>

#include <cstdio>

#include "app/App.h"
#include "app/EndSignals.h"
#include "app/Script.h"
#include "common/GetDataRealTime.h"
#include "common/ui/TouchSystems.h"
#include "common/ui/UIManager.h"
#include "cutscene/Cutscene.h"
#include "cutscene/CutsceneScript.h"
#include "engine/Number.h"
#include "engine/loop/DeviceClock.h"
#include "engine/loop/FrameTime.h"
#include "engine/scene/FollowCamera.h"
#include "engine/scene/Object.h"
#include "engine/scene/Sprite.h"
#include "engine/ui/ScreenInput.h"
#include "engine/ui/ScreenScript.h"
#include "engine/ui/Widgets.h"
#include "guide/ui/GuidePointerUI.h"
#include "services/local/LocalServices.h"
#include "stat/CombatFormulas.h"
#include "stat/StatBattleData.h"
#include "stat/StatSources.h"
#include "world/ObjectEntity.h"
#include "world/WorldManager.h"

namespace Tovalen {

namespace {

// What follows a command, taken word by word.
struct Words {
  std::string_view Rest;

  std::string_view Next() {
    const std::string_view word = Rest.substr(0, Rest.find(' '));
    Rest.remove_prefix(word.size());
    Rest.remove_prefix(std::min(Rest.find_first_not_of(' '), Rest.size()));
    return word;
  }
};

double ReadSeconds(std::string_view text) {
  double seconds = 0;
  if (!ReadNumber(text, seconds) || seconds < 0) {
    throw ScriptError("'" + std::string(text) + "' is no number of seconds");
  }
  return seconds;
}

Object& Find(std::string_view path) {
  Object* found = FindOnScreen(path);
  if (!found) throw ScriptError("there is no " + std::string(path));
  return *found;
}

void MustSucceed(std::string_view path, const std::string& reason) {
  if (!reason.empty()) throw ScriptError("can't press " + std::string(path) + ": " + reason);
}

const ObjectEntity* FindOnField(std::string_view name) {
  if (!WorldManager::CheckInstance()) return nullptr;
  const std::vector<ObjectEntity*>& all = WorldManager::GetInstance().ObjectEntList;
  const auto found =
      std::ranges::find(all, name, [](const ObjectEntity* one) -> std::string_view { return one->GetObject().Name; });
  return found == all.end() ? nullptr : *found;
}

// Returns why it can't, or nothing.
std::string TapOnField(const ObjectEntity& somebody) {
  const Vec2 at = somebody.SeenIn(*GetDataRealTime.MainCamera).Center();
  const Object* hit = ScreenInput::Find(at);
  if (!hit || hit != &UIManager::GetInstance().JoystickSys->GetObject()) return "out of sight or covered";
  ScreenInput::Get().PointerDown(at);
  ScreenInput::Get().PointerUp(at);
  return "";
}

std::string TextOf(Object& object) {
  if (const InputField* field = object.Get<InputField>()) return field->GetText();
  const Text* text = object.GetInChildren<Text>(false);
  if (!text) throw ScriptError(object.Name + " shows no text");
  return text->GetText();
}

std::string TreeOf(std::string_view path) {
  const std::string tree = VisibleTree(Find(path));
  return tree.empty() ? std::string(path) + " is not shown" : tree;
}

// Of an average strike and an average skill; skills themselves don't count.
double DamageOf(const StatDic& sources) {
  const BattleData b =
      StatBattleDataSystem::GetSetStatBattleData(StatStatDicRecordSystem::GetStatDicSumToNewStatData(sources, false));
  return CalculationBlowSystem::GetMeanDamage(b) * (2 + b.SmiteDamagePer + b.SkillDamagePer);
}

// How many times as strong each source of stats makes the hero, one a line.
std::string StrengthBySource() {
  StatDic sources;
  StatSourceSystem::OnRebuild(sources);
  const double whole = DamageOf(sources);
  std::string text;
  for (auto& [source, stats] : sources) {
    const StatData kept = std::exchange(stats, StatData());
    const double factor = whole / DamageOf(sources);
    stats = kept;
    if (factor > 1) text += std::string(NameOf(source)) + " " + FormatNumber(factor, "0.###") + "\n";
  }
  return text;
}

void MoveClock(std::string_view to) {
  DeviceClock& clock = DeviceClock::Get();
  if (to.starts_with('+') && to.size() > 2) {
    static const std::map<char, double> units{{'d', 86400}, {'h', 3600}, {'m', 60}, {'s', 1}};
    const auto unit = units.find(to.back());
    if (unit == units.end()) throw ScriptError("the clock moves by d, h, m or s, as in +1d");
    return clock.Shift(TimeSpan::FromSeconds(ReadSeconds(to.substr(1, to.size() - 2)) * unit->second));
  }
  std::optional<DateTime> date = DateTime::Parse(to);
  if (!date) date = DateTime::Parse(to, "yyyy-MM-dd");
  if (!date) throw ScriptError("'" + std::string(to) + "' is no date and time like 2026-03-01 09:00:00");
  clock.Shift(*date - clock.UtcNow());
}

void LetFail(std::string_view call, std::string_view count) {
  int times = 1;
  if (call.empty() || (!count.empty() && (!ReadNumber(count, times) || times < 0))) {
    throw ScriptError("say which call fails, and how often");
  }
  std::vector<Fault>& faults = dynamic_cast<LocalServices&>(Services::Get()).Faults;
  const auto add = [&](int use) {
    faults.push_back({.Call = std::string(call), .Use = use, .Error = ServiceError::ServiceUnavailable});
  };
  if (times == 0) add(0);
  for (int use = 1; use <= times; ++use) add(use);
}

void Type(std::string_view path, std::string_view text) {
  InputField* field = Find(path).GetInChildren<InputField>(false);
  if (!field) throw ScriptError(std::string(path) + " is no field to type in");
  MustSucceed(path, Tap(field->GetObject()));
  field->SetText("");
  field->Type(text);
  field->Submit();
}

// Puts a new process in the place of this one. It gets the open script, the clock and the save folder, and nothing else.
[[noreturn]] void StartAnew(const App& app, const Script& script) {
  Options options = app.GetOptions();
  const int starts = options.Resumed ? options.Resumed->Starts : 0;
  options.Resumed = {script.File(), script.Line(), starts + 1, DeviceClock::Get().UtcNow()};
  std::vector<std::string> texts = options.Arguments();
  texts.insert(texts.begin(), "tovalen");
  std::vector<char*> arguments;
  for (std::string& text : texts) arguments.push_back(text.data());
  arguments.push_back(nullptr);
  std::fflush(nullptr);
  for (int file = 3; file < 256; ++file) {
    if (file != script.File()) fcntl(file, F_SETFD, FD_CLOEXEC);
  }
  execv("/proc/self/exe", arguments.data());
  throw ScriptError(std::string("can't start the game anew: ") + std::strerror(errno));
}

void PressBack(App& app) {
  ScreenInput::Get().SetBackHeld(true);
  app.Pass(FrameTime::FrameSeconds);
  ScreenInput::Get().SetBackHeld(false);
}

void Follow(App& app, double seconds) {
  constexpr double glance = 0.5;
  for (; seconds > 0 && !app.IsOver(); seconds -= glance) {
    GuidePointerUIMgr->OnLead();  // so that the hand hears of the press, too
    if (Object* next = GuidePointerUIMgr->Next()) Tap(*next);
    app.Pass(glance);
  }
}

void RunCommand(App& app, const Script& script, const std::string& line) {
  Words words{line};
  const std::string_view command = words.Next();
  const auto print = [](const std::string& text) {
    std::printf("%s\n", text.c_str());
    std::fflush(stdout);
  };

  if (command == "try") {
    try {
      return RunCommand(app, script, std::string(words.Rest));
    } catch (const ScriptError& error) {
      return print(error.what());
    }
  }
  if (command == "wait") return app.Pass(ReadSeconds(words.Next()));
  if (command == "leave") return app.Leave();
  if (command == "return") return app.Return();
  if (command == "clock") return MoveClock(words.Rest);
  if (command == "canvas") {
    int height = 0;
    const std::string_view word = words.Next();
    if (ReadNumber(word, height) && app.SetCanvasHeight(height)) return;
    throw ScriptError("the canvas can't be '" + std::string(word) + "' high");
  }
  if (command == "fail") {
    const std::string_view call = words.Next();
    return LetFail(call, words.Next());
  }
  if (command == "quit") return app.End();
  if (command == "kill") StartAnew(app, script);
  if (command == "restart") {
    app.End();
    if (EndSignals::IsAsked()) return;  // the system wants it to end for good
    StartAnew(app, script);
  }
  if (command == "tree") return print(words.Rest.empty() ? VisibleTree() : TreeOf(words.Next()));
  if (command == "strength") return print(StrengthBySource());
  if (command == "frames") return print(app.TakeFrameWork());
  if (command == "shot") {
    if (!app.SavePicture(std::string(words.Rest))) throw ScriptError("can't write " + std::string(words.Rest));
    return;
  }
  if (app.IsAway()) throw ScriptError("the game is in the background");
  if (command == "back") return PressBack(app);
  if (command == "scene") {
    if (!CutsceneScript::Find(words.Rest)) throw ScriptError("there is no cutscene '" + std::string(words.Rest) + "'");
    return CutsceneSystem::OnPlay(words.Rest);
  }
  if (command == "follow") return Follow(app, ReadSeconds(words.Next()));

  const std::string_view path = words.Next();
  if (command == "text") return print(TextOf(Find(path)));
  if (command == "tap") {
    const ObjectEntity* somebody = FindOnField(path);
    MustSucceed(path, somebody ? TapOnField(*somebody) : Tap(Find(path)));
    return app.Pass(FrameTime::FrameSeconds);
  }
  if (command == "hold") {
    const double seconds = ReadSeconds(words.Next());
    MustSucceed(path, PressDown(Find(path)));
    app.Pass(seconds);
    return LetGo();
  }
  if (command == "type") {
    Type(path, words.Rest);
    return app.Pass(FrameTime::FrameSeconds);
  }
  throw ScriptError("there is no command '" + std::string(command) + "'");
}

}  // namespace

void PlayScript(App& app, Script& script) {
  while (!app.IsOver()) {
    const std::optional<std::string> line = script.Next();
    if (!line) return app.End();
    try {
      RunCommand(app, script, *line);
    } catch (const ScriptError& error) {
      throw ScriptError("script line " + std::to_string(script.Line()) + ", " + *line + ": " + error.what());
    }
  }
}

}  // namespace Tovalen
