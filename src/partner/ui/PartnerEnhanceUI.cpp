#include "partner/ui/PartnerEnhanceUI.h"

#include "common/hub/ButtonRepeat.h"
#include "common/hub/UpdateManager.h"
#include "common/items/GetSprite.h"
#include "common/sound/PlaySound.h"
#include "common/ui/Alert.h"
#include "common/ui/ButtonExtension.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "data/tables/HelpSTO.h"
#include "data/tables/PartnerSTO.h"
#include "engine/loop/Tween.h"
#include "engine/ui/Decor.h"
#include "engine/ui/Tabs.h"
#include "engine/ui/Widgets.h"
#include "engine/ui/scenes/SceneView.h"
#include "item/Price.h"

namespace Tovalen {

Screen<PartnerEnhanceUIManager> PartnerEnhanceUIMgr{"PartnerEnhanceUI"};

namespace {

using Info = PartnerEnhanceInfoSystem;
using enum PartnerEnhanceKindEnum;

constexpr int Counts[] = {1, 10, 100};
constexpr PartnerEnhanceKindEnum Kinds[] = {Damage, Hp, CriticalDamage};

// Steps that are done are full.
int LevelIn(int stepLevel, PartnerEnhanceKindEnum kind) {
  return stepLevel == Info::GetCurrentEnhanceStepLevel() ? Info::GetCurrentEnhanceLevel(kind)
                                                         : Info::GetEnhanceInfo(stepLevel)->Enhance_Max_Level;
}

// The one that the step waits for most.
PartnerEnhanceKindEnum LowestKind() {
  return *std::ranges::min_element(Kinds, {}, &Info::GetCurrentEnhanceLevel);
}

constexpr int MostCookies = 10;  // in a stack
constexpr float CookieHeight = 35;

}  // namespace

void PartnerEnhanceSlotUIEntity::OnUpdateUI(PartnerEnhanceKindEnum kind, int stepLevel, int count) {
  Kind = kind;
  const PartnerEnhanceInfo& step = *Info::GetEnhanceInfo(stepLevel);
  const int level = LevelIn(stepLevel, kind);
  const bool isFull = level >= step.Enhance_Max_Level;
  ImageOf(ImageEnum::Set_Stat_Icon).SetPicture(GetSprite::StatIcon(Info::GetStat(kind)));
  TextOf(TextEnum::Set_Stat_Name).SetText(GetWord::StatName(Info::GetStat(kind)));
  TextOf(TextEnum::Set_Stat_Value)
      .SetText("+" + GetWord::UnitValue(Info::GetStat(kind), Info::GetPer(step, kind, level)));
  TextOf(TextEnum::Set_Level).SetText(GetWord::Key("Lang_Partner_UI_Level_N_N", {level, step.Enhance_Max_Level}));
  ObjectOf(GetObjectEnum::Get_Max_Layer).SetActive(isFull);
  ButtonOf(ButtonEnum::Button_Upgrade).GetObject().SetActive(!isFull);
  if (isFull) return;
  ButtonOf(ButtonEnum::Button_Upgrade).SetStyle(kind == LowestKind() ? "gold" : "blue");
  const ItemInventoryStruct price = Info::GetPrice(kind, count);  // of those that are left, if it is fewer
  TextOf(TextEnum::Set_Need_Amount).SetText(Price::Text(price));
}

void PartnerEnhanceUIManager::OnInit() {
  ButtonOf(ButtonEnum::Button_Close_Back_Wall).Click.Add({this, &PartnerEnhanceUIManager::OnCloseUI});
  ButtonOf(ButtonEnum::Button_Guide).Click.Add([] { Alert::Help::Key(HelpKeyEnum::Help_Partner_Enhance); });
  ButtonOf(ButtonEnum::Button_Prev_Step).Click.Add(this, [this] { OnShowStep(shownStep - 1); });
  ButtonOf(ButtonEnum::Button_Next_Step).Click.Add(this, [this] { OnShowStep(shownStep + 1); });
  ObjectOf(GetObjectEnum::Get_Counts).Get<Tabs>()->Changed.Add(this, [this] { OnShowStep(shownStep); });
  kinds.Make(
      "PartnerEnhanceSlotUI", SlotContentOf(SlotContentEnum::Slot_Content_List),
      [this](PartnerEnhanceSlotUIEntity& slot) {
        Button& button = slot.ButtonOf(PartnerEnhanceSlotUIEntity::ButtonEnum::Button_Upgrade);
        button.Click.Add(&slot, [this, &slot] { OnUpgradeButton(slot.Kind); });
        ButtonExtension::OnAddButtonRepeat(button);
      },
      [this](PartnerEnhanceSlotUIEntity& slot, PartnerEnhanceKindEnum kind) {
        slot.OnUpdateUI(kind, shownStep, Count());
      });
  UpdateWhileShown(GetObject(), 1, {this, [this] { kinds.Refresh(); }});  // goods come in
}

int PartnerEnhanceUIManager::Count() const {
  return Counts[ObjectOf(GetObjectEnum::Get_Counts).Get<Tabs>()->Chosen()];
}

void PartnerEnhanceUIManager::OnOpenUI() {
  PartnerEnhanceRecordSystem::OnBeginNextStep();
  OnShowStep(Info::GetCurrentEnhanceStepLevel());
  ShowPopup({this, &PartnerEnhanceUIManager::OnCloseUI});
}

void PartnerEnhanceUIManager::OnShowStep(int stepLevel) {
  const int current = Info::GetCurrentEnhanceStepLevel();
  shownStep = std::clamp(stepLevel, 1, current);
  TextOf(TextEnum::Set_Step_Name).SetText(GetWord::Key("Lang_Partner_Enhance_UI_Step_N", {shownStep}));
  TextOf(TextEnum::Set_Lang_Partner_Enhance_UI_Notice)  // how to reach the next one
      .GetObject()
      .SetActive(shownStep == current && current < Info::GetStepMaxLevel());
  ButtonOf(ButtonEnum::Button_Prev_Step).Interactable = shownStep > 1;
  ButtonOf(ButtonEnum::Button_Next_Step).Interactable = shownStep < current;
  const std::string goods = Info::GetEnhanceInfo(shownStep)->Upgrade_Need_Item_Key;
  ImageOf(ImageEnum::Set_Goods_Icon).SetPicture(GetSprite::ItemIcon(goods));
  ShowItemAmount(TextOf(TextEnum::Set_Goods_Amount), goods);
  kinds.Show({std::begin(Kinds), std::end(Kinds)});
  for (const PartnerEnhanceKindEnum kind : Kinds) ShowStack(kind);
}

Object& PartnerEnhanceUIManager::FriendOf(PartnerEnhanceKindEnum kind) const {
  if (kind == Damage) return ObjectOf(GetObjectEnum::Get_Friend_1);
  return ObjectOf(kind == Hp ? GetObjectEnum::Get_Friend_2 : GetObjectEnum::Get_Friend_3);
}

// However many levels the step has, its stack is ten cookies high.
void PartnerEnhanceUIManager::ShowStack(PartnerEnhanceKindEnum kind) {
  const int level = LevelIn(shownStep, kind), full = Info::GetEnhanceInfo(shownStep)->Enhance_Max_Level;
  Object& shown = FriendOf(kind);
  shown.Find("Light")->SetActive(level >= full);
  shown.Find("Done")->SetActive(level >= full);
  Tween::KillAll(*shown.Find("Who"));
  SetStack(kind, static_cast<float>(level * MostCookies / full));
}

void PartnerEnhanceUIManager::SetStack(PartnerEnhanceKindEnum kind, float cookies) {
  Object& shown = FriendOf(kind);
  ShowShare(*shown.Find("Stack"), cookies / MostCookies);
  UIRect::Of(*shown.Find("Who"))->Offset = {0, -CookieHeight * cookies};
}

// At the end of a step. The next press finds them eaten.
void PartnerEnhanceUIManager::EatStacks() {
  constexpr double seconds = 0.8;
  for (const PartnerEnhanceKindEnum kind : Kinds) {
    Tween::Value(*FriendOf(kind).Find("Who"), MostCookies, 0, seconds, [this, kind](double left) {
      SetStack(kind, static_cast<float>(std::ceil(left)));
    }).SetEase(Ease::Linear);
  }
}

// From the counter to somebody's feet; one at a time, however long the button is held.
void PartnerEnhanceUIManager::ThrowCookie(PartnerEnhanceKindEnum kind) {
  constexpr double seconds = 0.25;
  Object& cookie = ImageOf(ImageEnum::Set_Cookie).GetObject();
  if (cookie.IsActive()) return;
  const auto middle = [](Object& object) { return UIRect::Of(object)->ScreenRect().Center(); };
  const Vec2 feet = UIRect::Of(*FriendOf(kind).Find("Who"))->Offset;
  cookie.SetActive(true);
  UIRect::Of(cookie)->Offset = {};
  const Vec2 start = middle(cookie);
  UIRect::Of(cookie)->Offset = middle(ImageOf(ImageEnum::Set_Goods_Icon).GetObject()) - start;
  Tween::Offset(cookie, middle(FriendOf(kind)) + feet - start, seconds)
      .SetEase(Ease::InQuad)
      .OnComplete({this, [&cookie] { cookie.SetActive(false); }});
}

void PartnerEnhanceUIManager::OnUpgradeButton(PartnerEnhanceKindEnum kind) {
  const auto result = PartnerEnhanceRecordSystem::OnUpgrade(kind, Count());
  if (result != PartnerEnhanceRecordSystem::Result::Raised) {
    UpdateManager::GetInstance().ButtonRepeatSys->OnStopRepeat();
  }
  OnShowStep(Info::GetCurrentEnhanceStepLevel());
  if (result == PartnerEnhanceRecordSystem::Result::Refused) return;
  PlaySound("Sound_Effect_Stat_Up_Button");
  if (result == PartnerEnhanceRecordSystem::Result::NextStep) {
    ObjectOf(GetObjectEnum::Get_Confetti).Get<Burst>()->Play();
    return EatStacks();
  }
  ThrowCookie(kind);
  constexpr float height = 20;
  Object& who = *FriendOf(kind).Find("Who");
  const Vec2 stands = UIRect::Of(who)->Offset;
  Tween::Offset(who, stands - Vec2{0, height}, 0.1).Then(Tween::Offset(who, stands, 0.15).SetEase(Ease::InQuad));
}

}  // namespace Tovalen
