#include "world/ui/WorldEffectUI.h"

#include "common/items/GetSprite.h"
#include "common/sound/PlaySound.h"
#include "common/ui/BlackWallUI.h"
#include "common/ui/UIManager.h"
#include "common/ui/WhenFree.h"
#include "common/ui/kit/Motion.h"
#include "common/words/GetWord.h"
#include "engine/loop/Tween.h"
#include "engine/ui/Widgets.h"

namespace Tovalen {

Screen<WorldEffectUIManager> WorldEffectUIMgr{"WorldEffectUI"};

namespace {

// The wall between two places has words of its own.
bool IsFieldSeen() {
  return !BlackWallUIMgr.IsOpen();
}

}  // namespace

namespace WorldEffectUI {

using GetObjectEnum = WorldEffectUIManager::GetObjectEnum;
using WindowEnum = WorldEffectUIManager::WindowEnum;

void BannerUISystem::OnOpenAndPlay(double remainTime) {
  windowHandle.Stop();
  window.SetActive(true);
  screen.GetObject().SetActive(true);
  Tween::KillAll(window);
  window.LocalScale = {0.7f, 0.7f, 1};
  Tween::Scale(window, 1, 0.3).SetEase(Ease::OutBack);
  if (!sound.empty()) PlaySound(sound);
  windowHandle = CloseLater(remainTime > 0 ? remainTime : 2);
}

Routine BannerUISystem::CloseLater(double seconds) {
  co_await RealSeconds(seconds);
  OnClose();
}

void BannerUISystem::OnClose() {
  if (!window.IsActive()) return;
  windowHandle.Stop();
  window.SetActive(false);
  screen.GetObject().SetActive(false);
}

ArenaResultUISystem::ArenaResultUISystem(UIBase& screen, Object& window, std::string sound, Text& result, Button& close)
    : banner(screen, window, std::move(sound)), result(result) {
  close.Click.Add(&screen, [this] { banner.OnClose(); });
}

void ArenaResultUISystem::OnOpenAndPlay(int score, int delta) {
  const std::string change = (delta < 0 ? "" : "+") + std::to_string(delta);
  const std::string before = GetWord::ShortNumber(score - delta);
  const auto show = [this, change, before](double now) {
    result.SetText(GetWord::Key("Lang_World_Effect_UI_Arena_Score_Change_N",
                                {before, GetWord::ShortNumber(std::trunc(now)), change}));
  };
  Tween::KillAll(result.GetObject());
  Tween::Value(result.GetObject(), score - delta, score, 1, show).SetEase(Ease::OutCubic);
  banner.OnOpenAndPlay(Seconds);
}

void ArenaResultUISystem::OnOpenAndPlay(const LiveText& text) {
  Tween::KillAll(result.GetObject());
  result.SetText(text);
  banner.OnOpenAndPlay(Seconds);
}

void BossUISystem::OnStartFade(int count, std::string_view who) {
  bossWarningHandle.Stop();
  Text& name = screen.TextOf(WorldEffectUIManager::TextEnum::Set_Boss_Name);
  name.SetText(who);
  name.GetObject().SetActive(!who.empty());
  bossWarningHandle = Flash(count);
}

Routine BossUISystem::Flash(int count) {
  co_await Until(&IsFieldSeen);
  screen.WindowOf(WindowEnum::Window_Boss).SetActive(true);
  screen.GetObject().SetActive(true);
  Object& layer = screen.ObjectOf(GetObjectEnum::Get_Boss_Warning_Layer);
  UIRect::Of(layer)->Alpha = 0;
  Tween::Alpha(layer, 1, 0.2);
  for (int i = 0; i < count; ++i) {
    Tween::Punch(layer, {0.06f, 0.06f, 0}, 0.4, 1, 0);
    PlaySound("Sound_Boss_Warning");
    co_await RealSeconds(1);
  }
  co_await Tween::Alpha(layer, 0, 0.25);
  OnClose();
}

void BossUISystem::OnClose() {
  bossWarningHandle.Stop();
  if (!screen.WindowOf(WindowEnum::Window_Boss).IsActive()) return;
  screen.WindowOf(WindowEnum::Window_Boss).SetActive(false);
  screen.GetObject().SetActive(false);
}

// Once the boss lies, until the next one falls in.
void ClearedUISystem::OnOpen(int stageLevel, const std::vector<ItemInventoryData>& won) {
  screen.TextOf(WorldEffectUIManager::TextEnum::Set_Cleared)
      .SetText(GetWord::Key("Lang_World_Effect_UI_Stage_Cleared_N", {stageLevel}));
  windowHandle.Stop();
  windowHandle = Show(won);
}

Routine ClearedUISystem::Show(std::vector<ItemInventoryData> won) {
  using Screen = WorldEffectUIManager;
  struct Chip {
    GetObjectEnum Whole;
    Screen::ImageEnum Icon;
    Screen::TextEnum Amount;
  };
  constexpr Chip chips[] = {
      {GetObjectEnum::Get_Won_1, Screen::ImageEnum::Set_Won_1, Screen::TextEnum::Set_Won_Amount_1},
      {GetObjectEnum::Get_Won_2, Screen::ImageEnum::Set_Won_2, Screen::TextEnum::Set_Won_Amount_2},
      {GetObjectEnum::Get_Won_3, Screen::ImageEnum::Set_Won_3, Screen::TextEnum::Set_Won_Amount_3}};
  constexpr double begins = 0.72, leaps = 0.25, chipsLeap = 0.2, counts = 0.35, ends = 0.77, fades = 0.18;
  const auto leap = [](Object& object, double seconds) {
    Tween::KillAll(object);
    object.LocalScale = {0, 0, 1};
    Tween::Scale(object, 1, seconds).SetEase(Ease::OutBack);
  };
  Object& window = screen.WindowOf(WindowEnum::Window_Cleared);
  window.SetActive(false);
  co_await Seconds(begins);
  if (!WhenFree::IsLooking()) co_return;
  for (size_t i = 0; i < std::size(chips); ++i) {
    Object& chip = screen.ObjectOf(chips[i].Whole);
    chip.SetActive(i < won.size());
    if (i >= won.size()) continue;
    screen.ImageOf(chips[i].Icon).SetPicture(GetSprite::ItemIcon(won[i].ItemKey));
    Kit::CountUp(screen.TextOf(chips[i].Amount), 0, static_cast<double>(won[i].Amount.Get()), counts);
    leap(chip, chipsLeap);
  }
  leap(screen.TextOf(Screen::TextEnum::Set_Cleared).GetObject(), leaps);
  UIRect::Of(window)->Alpha = 1;
  window.SetActive(true);
  screen.GetObject().SetActive(true);
  co_await Seconds(ends);
  co_await Tween::Alpha(window, 0, fades);
  window.SetActive(false);
}

void ClearedUISystem::OnClose() {
  windowHandle.Stop();
  screen.WindowOf(WindowEnum::Window_Cleared).SetActive(false);
}

}  // namespace WorldEffectUI

void WorldEffectUIManager::OnInit() {
  using namespace WorldEffectUI;
  VictoryUISys = std::make_unique<BannerUISystem>(*this, WindowOf(WindowEnum::Window_Victory), "Sound_Victory");
  AlertUISys = std::make_unique<BannerUISystem>(*this, WindowOf(WindowEnum::Window_Alert));
  ClassCompleteUISys =
      std::make_unique<BannerUISystem>(*this, WindowOf(WindowEnum::Window_Class_Complete), "Sound_Item_Success");
  ArenaVictoryUISys = std::make_unique<ArenaResultUISystem>(*this, WindowOf(WindowEnum::Window_Arena_Victory),
                                                            "Sound_Victory", TextOf(TextEnum::Set_Arena_Victory_Result),
                                                            ButtonOf(ButtonEnum::Button_W_Arena_Victory_Close));
  ArenaLoseUISys = std::make_unique<ArenaResultUISystem>(*this, WindowOf(WindowEnum::Window_Arena_Lose),
                                                         "Sound_Player_Die", TextOf(TextEnum::Set_Arena_Lose_Result),
                                                         ButtonOf(ButtonEnum::Button_W_Arena_Lose_Close));
  BossUISys = std::make_unique<BossUISystem>(*this);
  ClearedUISys = std::make_unique<ClearedUISystem>(*this);
  for (const auto& [name, window] : WindowUIDic) window->SetActive(false);
  UIManager::GetInstance().ScreensChanged.Add({this, &WorldEffectUIManager::OnScreensChange});
}

// Who goes on has read what was won.
void WorldEffectUIManager::OnScreensChange() {
  ClassCompleteUISys->OnClose();
  ClearedUISys->OnClose();
  if (!WhenFree::IsLooking()) BossUISys->OnClose();
}

bool WorldEffectUIManager::IsArenaResultWindowActive() const {
  return WindowOf(WindowEnum::Window_Arena_Victory).IsActive() || WindowOf(WindowEnum::Window_Arena_Lose).IsActive();
}

void WorldEffectUIManager::OnOpenVictoryWindowUI(const LiveText& title, const LiveText& won) {
  ClearedUISys->OnClose();  // they share a place
  BossUISys->OnClose();  // the boss may have lain down within a second
  TextOf(TextEnum::Set_Victory_Title).SetText(title.empty() ? GetWord::Key("Lang_World_Effect_UI_Win_Victory") : title);
  TextOf(TextEnum::Set_Victory_Won).SetText(won);
  TextOf(TextEnum::Set_Victory_Won).GetObject().SetActive(!won.empty());
  VictoryUISys->OnOpenAndPlay(0);
}

void WorldEffectUIManager::OnOpenAllAlertWindowUI(std::string_view noticeText, double remainTime) {
  TextOf(TextEnum::Set_Win_Alert_Notice).SetText(noticeText);
  AlertUISys->OnOpenAndPlay(remainTime);
}

Routine WorldEffectUIManager::OnOpenClassCompleteWindowUI(LiveText className, std::string classIcon) {
  constexpr double seconds = 4;
  co_await Until(&IsFieldSeen);
  TextOf(TextEnum::Set_Class_Name).SetText(className);
  ImageOf(ImageEnum::Set_Class_Icon).SetPicture(classIcon);
  ClassCompleteUISys->OnOpenAndPlay(seconds);
  WhenFree::GetInstance().IsReading = WhenFree::IsLooking();  // what the class before has opened would lie beneath
  co_await Until([this] { return !IsClassCompleteShown(); });
  WhenFree::GetInstance().IsReading = false;
}

}  // namespace Tovalen
