#include "minigame/ui/GameShow.h"

#include "common/items/GetSprite.h"
#include "common/sound/PlaySound.h"
#include "common/ui/Alert.h"
#include "common/ui/PopupSystems.h"
#include "common/ui/UIBase.h"
#include "common/ui/UIManager.h"
#include "common/ui/kit/Motion.h"
#include "common/words/GetWord.h"
#include "engine/loop/Tween.h"
#include "engine/ui/Decor.h"
#include "engine/ui/Widgets.h"
#include "item/ui/ItemToasts.h"

namespace Tovalen {
namespace {

constexpr double SignSeconds = 1.8, SignFadeSeconds = 0.4, SignSpringSeconds = 0.25;

// A single one by its name, too.
std::string Describe(const ItemAmounts& prizes) {
  const bool isSingle = std::ranges::distance(prizes) == 1;
  std::string text;
  for (const ItemInventoryStruct& item : prizes) {
    text += (text.empty() ? "<picture=" : "   <picture=") + GetSprite::ItemIcon(item.ItemKey) + "> ";
    if (isSingle) text += GetWord::ItemName(item.ItemKey) + " ";
    text += "<color=#ffdc6a>+" + GetWord::ShortNumber(item.Amount) + "</color>";
  }
  return text;
}

}  // namespace

void SetAsleep(Object& somebody, bool isAsleep) {
  somebody.Visit([isAsleep](const Object& part) {
    if (FighterView* body = part.Get<FighterView>()) body->IsAsleep = isAsleep;
  });
}

// The player has opened something on top of it since.
bool GameShow::IsCovered() const {
  return UIManager::GetInstance().AndroidBackButtonCloseSys->Count() > openWith;
}

void GameShow::Start() {
  openWith = UIManager::GetInstance().AndroidBackButtonCloseSys->Count();
  if (showing.IsRunning()) return;
  running.Stop();  // it waits for the next one
  running = Run();
}

void GameShow::Hurry() {
  const bool wasAuto = isAuto;
  Cancel();
  isAuto = wasAuto;
  Start();
}

void GameShow::SetAuto(bool isOn) {
  if (isOn && !IsRunning()) Alert::FlowNotice::Key("Lang_Game_Show_Auto_On");
  isAuto = isOn;
  openWith = UIManager::GetInstance().AndroidBackButtonCloseSys->Count();
}

void GameShow::Cancel() {
  isAuto = false;
  if (!IsRunning()) return;
  running.Stop();
  showing.Stop();
  part.Stop();
  End();
}

Routine GameShow::Run() {
  while (game.Play(won)) {
    UIManager::GetInstance().Show = showing = game.Show();
    co_await showing;
    End();
    if (!isAuto) co_return;
    co_await RealSeconds(game.AutoPauseSeconds);
    co_await Until([this] { return !isAuto || !IsCovered(); });
    if (!isAuto) co_return;
  }
  isAuto = false;
}

void GameShow::End() {
  game.Rest();
  Tell(std::exchange(won, {}));
}

void GameShow::Tell(const ItemAmounts& prizes) const {
  if (prizes.empty()) return;
  Object* place = game.Screen ? game.Screen->GetObject().Find("Set_Winnings") : nullptr;
  if (!place || !game.Screen->GetObject().IsActiveInHierarchy() || IsCovered())
    return Alert::ItemGet::ToastList(prizes);
  Object& sign = *place;
  sign.Get<Text>()->SetText(LiveText::Of([prizes] { return Describe(prizes); }));
  PlaySound("Sound_Item_Pick_Up");
  Kit::ShowForAWhile(sign, SignSeconds, SignFadeSeconds);
  sign.LocalScale = {0.5f, 0.5f, 1};
  Tween::Scale(sign, 1, SignSpringSeconds).SetEase(Ease::OutBack);
}

}  // namespace Tovalen
