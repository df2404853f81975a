#include "gacha/ui/PartnerSlotMachine.h"

#include "common/GetDateTime.h"
#include "common/items/GetSprite.h"
#include "common/sound/PlaySound.h"
#include "common/ui/WhileShown.h"
#include "common/words/GetWord.h"
#include "data/tables/PetSummonSTO.h"
#include "engine/loop/Tween.h"
#include "engine/ui/Scroll.h"
#include "engine/ui/Widgets.h"
#include "gacha/FreeDraws.h"
#include "gacha/PetSummon.h"
#include "item/ui/ItemToasts.h"

namespace Tovalen {
namespace {

constexpr double RefreshSeconds = 0.5, RollSeconds = 1, SecondsBetweenTurns = 0.5;
constexpr int Lamps = 12;
constexpr size_t Rounds = 3;  // of all rewards; the reel starts in the last and stops in the first
constexpr size_t Margin = 3;  // more of them at both ends, so that there are always some in sight

const auto& Rewards() {
  return PetSummonSTO::GetInstance().PetSummonSlotMachineSlotInfoDic;
}

}  // namespace

void PartnerSlotMachine::OnInit() {
  ButtonOf(ButtonEnum::Button_Slot_Machine_Play).Click.Add({this, &PartnerSlotMachine::OnPlayButton});
  ButtonOf(ButtonEnum::Button_Slot_Machine_Auto_Continue).Click.Add(this, [this] { SetAutoPlay(!isAutoPlay); });
  ObjectOf(GetObjectEnum::Get_Reel).Get<ScrollView>()->Enabled = false;
  reel.Make("ReelPrize", SlotContentOf(SlotContentEnum::Slot_Content_Slot_Machine), nullptr,
            [](UIBase& slot, const ItemInventoryStruct& reward) {
              slot.ImageUIDic.at("Set_Icon")->SetPicture(GetSprite::ItemIcon(reward.ItemKey));
              slot.TextUIDic.at("Set_Name")->SetText(GetWord::ItemName(reward.ItemKey));
              slot.TextUIDic.at("Set_Amount")->SetText("×" + GetWord::ShortNumberNoDot(reward.Amount));
            });
  SetAutoPlay(false);
  UpdateWhileShown(GetObject(), RefreshSeconds, {this, &PartnerSlotMachine::OnRefreshUI});
}

void PartnerSlotMachine::OnRefreshUI() {
  using Machine = ItemGachaSlotMachineSystem;
  Machine::OnCheckSlotMachineCharge();
  const int64_t most = PetSummonSTO::GetInstance().PetSummonSlotMachineInfo.Max_Point;
  const int64_t points = Machine::GetCurrentPoint();
  TextOf(TextEnum::Set_Slot_Machine_Point).SetText(std::to_string(points) + "/" + std::to_string(most));
  LightLamps(points, most);
  ButtonOf(ButtonEnum::Button_Slot_Machine_Play).SetStyle(points > 0 ? "green" : "off");  // it still tells why
  const double wait = Machine::GetRemainChargeSeconds();
  TextOf(TextEnum::Set_Slot_Machine_Charge_Timer)
      .SetText(wait > 0 ? GetDateTime::GetMinuteAndSecondsBySeconds(wait) : "");
  if (playing.IsRunning()) return;
  std::vector<ItemInventoryStruct> rewards;
  for (const std::string& key : Rewards().Keys()) rewards.push_back(PartnerSlotMachineSystem::GetReward(key));
  std::vector<ItemInventoryStruct> shown;
  for (size_t i = 0; i < Margin + Rounds * rewards.size() + Margin; ++i) {
    shown.push_back(rewards[(i + rewards.size() - Margin) % rewards.size()]);
  }
  reel.Show(shown);
  ShowReelAt(static_cast<double>(stoppedAt));
}

void PartnerSlotMachine::LightLamps(int64_t points, int64_t most) {
  for (int lamp = 1; lamp <= Lamps; ++lamp) {
    Object& object = *GetObject().Find("Lamp_" + std::to_string(lamp));
    object.SetActive(lamp <= most && most <= Lamps);
    object.Find("Lit")->SetActive(lamp <= points);
  }
}

void PartnerSlotMachine::ShowReelAt(double place) {
  const double last = static_cast<double>(reel.Rows().size()) - 1;
  ObjectOf(GetObjectEnum::Get_Reel)
      .Get<ScrollView>()
      ->SetVerticalPosition(static_cast<float>(1 - (place + Margin) / last));
}

void PartnerSlotMachine::PullLever() {
  constexpr float down = -0.5f;  // its knob is below the hinge then
  constexpr double seconds = 0.15;
  Object& lever = *GetObject().Find("Get_Lever");
  Tween::KillAll(lever);
  const auto bend = [&lever](double height) { lever.LocalScale = {1, static_cast<float>(height), 1}; };
  Tween::Value(lever, 1, down, seconds, bend).Then(Tween::Value(lever, down, 1, 2 * seconds, bend).SetDelay(seconds));
}

void PartnerSlotMachine::OnPlayButton() {
  if (playing.IsRunning()) return;
  playing = Play();
  OnRefreshUI();
}

Routine PartnerSlotMachine::Play() {
  do {
    const PartnerSlotMachineSystem::Turn turn = PartnerSlotMachineSystem::OnPlay();
    if (turn.SlotKey.empty()) break;  // the player was told why
    const auto from = static_cast<double>(stoppedAt + (Rounds - 1) * Rewards().size());
    const std::vector<std::string> keys = Rewards().Keys();
    stoppedAt = static_cast<size_t>(std::ranges::find(keys, turn.SlotKey) - keys.begin());
    PlaySound("Sound_Event_Slot_Machine");
    PullLever();
    const Tween roll =
        Tween::Value(GetObject(), from, static_cast<double>(stoppedAt), RollSeconds, [this](double place) {
          ShowReelAt(place);
        }).SetEase(Ease::OutCubic);
    co_await roll;
    Alert::ItemGet::ToastList(turn.Reward);
    if (isAutoPlay) co_await RealSeconds(SecondsBetweenTurns);
  } while (isAutoPlay);
  SetAutoPlay(false);
}

void PartnerSlotMachine::SetAutoPlay(bool isOn) {
  isAutoPlay = isOn;
  ObjectOf(GetObjectEnum::Get_Auto_Play_Icon_Layer).SetActive(isOn);
}

}  // namespace Tovalen
