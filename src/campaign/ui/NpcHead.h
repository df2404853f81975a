// The head of every window in which one deals with somebody of a town: who it is, and what he says.
#pragma once

#include "engine/LiveText.h"

namespace Tovalen {

class Object;

namespace NpcHead {

LiveText Name(std::string_view npcKey);  // "Wim", and small behind it "Invented the snooze button"
LiveText Name(const std::string& nameKey, const std::string& introKey);  // the same of anybody

// A slot of the template "NpcHead".
void Fill(Object& head, std::string_view npcKey, const LiveText& talk);
void ShowHearts(Object& head, std::string_view npcKey);  // as they are now

// How much the player has of what these packs ask for: "🍂 12  🧶 3".
std::string Goods(const std::vector<std::string>& packKeys);

}  // namespace NpcHead

}  // namespace Tovalen
