// The head of every window in which one deals with somebody of a town: who it is, and what he says.
#pragma once

#include "common/ui/SlotList.h"
#include "engine/LiveText.h"

namespace Tovalen {

class Object;

namespace NpcHead {

LiveText Name(std::string_view npcKey);  // "Wim", and small behind it "Invented the snooze button"
LiveText Name(const std::string& nameKey, const std::string& introKey);  // the same of anybody

// A slot of the template "NpcHead".
void Fill(Object& head, std::string_view npcKey, const LiveText& talk);
void ShowHearts(Object& head, std::string_view npcKey);  // as they are now

}  // namespace NpcHead

// How much the player has of what is asked for there, below the head. A touch tells where more of it is found.
class NpcGoods {
 public:
  void Make(Object& parent);
  void Show(const std::vector<std::string>& packKeys);

 private:
  SlotList<UIBase, std::string> slots;  // by item
};

}  // namespace Tovalen
