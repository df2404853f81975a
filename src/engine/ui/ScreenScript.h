// Screens for those who don't see them: the scripted player and tests find widgets by name, press them, and read what
// is shown.
#pragma once

#include "engine/Vec.h"

namespace Tovalen {

class Object;

// Finds by "SCREEN/CHILD", the child anywhere below the screen. "SCREEN/SLOT[2]/CHILD" takes the third of several
// objects with one name. What is shown goes before what is hidden. None: not there.
Object* FindOnScreen(std::string_view path);

// Makes the screen of that name if the game has one that wasn't needed yet, so that it is found, too.
inline Object* (*MakeScreen)(std::string_view name) = nullptr;

// Why a finger can't press it now, such as "covered by ChoicePopupUI/Window_Main"; empty when it can.
std::string WhyNotPressable(Object& target);

// Presses and lets go, as a finger would, after scrolling it into sight. Returns why it can't, or nothing.
std::string Tap(Object& target);
std::string PressDown(Object& target);  // until LetGo
void LetGo();

// What the player sees of all screens, or of one object: names, texts, pressable or not, one object a line, indented.
std::string VisibleTree();
std::string VisibleTree(Object& object);

}  // namespace Tovalen
