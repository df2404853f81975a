// How the next levels of anything that grows are offered on a screen.
#pragma once

#include "common/ui/SlotList.h"
#include "engine/LiveText.h"

namespace Tovalen {

struct UpgradeTrack;

// A row with its own button, template "UpgradeSlot".
class UpgradeSlotUIEntity : public UIBase {
 public:
  WIDGETS(ButtonEnum, Set_Upgrade_Button, Item_Button)
  WIDGETS(TextEnum, Set_Name, Set_Level, Set_Before, Set_After, Set_What, Set_Step, Set_Cost, Set_Lock)
  WIDGETS(ImageEnum, Set_Icon)
  WIDGETS(GetObjectEnum, Get_Arrow, Get_Glow_Frame, Get_Grow, Get_Lock, Get_Particle)

  std::string Key;
};

struct UpgradeRow {
  std::string Picture;
  LiveText Name;
  std::string (*ValueAt)(std::string_view key, int level) = nullptr;  // with its unit
  LiveText WhyLocked;  // stands in the place of its button
  LiveText What;  // it raises, where the name doesn't say so
  std::string ItemKey;  // of which a touch on the picture tells more
  std::string Figure;  // that stands for it, in a look with a place for one
  bool HasGlow = false;
};

namespace UpgradeView {

void Fill(UpgradeSlotUIEntity& slot, const UpgradeTrack& track, const UpgradeRow& row, int levels = 1);

std::string LevelText(const UpgradeTrack& track, std::string_view key);  // "Lv.12 → 13"

// What so many levels cost: red when the player has less. The button is off where nothing can be bought.
void FillCost(Text& cost, Button& button, const UpgradeTrack& track, std::string_view key, int levels = 1);

}  // namespace UpgradeView

// All rows of one track, each with its button wired.
class UpgradeList {
 public:
  using RowOf = UpgradeRow (*)(const std::string& key);
  using Bought = std::function<void(const std::string& key)>;  // after each press that was paid for

  int Levels = 1;  // that a press buys
  std::string Sound = "Sound_Effect_Stat_Up_Button";  // of a press that was paid for

  // `look` is a template with all that "UpgradeSlot" has; the guide knows a row by that name, whatever it looks like.
  void Make(Object& parent, const UpgradeTrack& track, RowOf rowOf, Bought onBought = nullptr,
            std::string_view look = "UpgradeSlot");
  void Show(std::vector<std::string> keys) { slots.Show(std::move(keys)); }
  void Refresh() { slots.Refresh(); }
  Object* FindButton(std::string_view key) const;  // that buys its levels; null: it isn't shown

 private:
  // What a press on the button does, again and again while it is held. True: it was paid for.
  bool OnBuy(UpgradeSlotUIEntity& slot, const UpgradeTrack& track) const;

  SlotList<UpgradeSlotUIEntity, std::string> slots;
};

}  // namespace Tovalen
