// What buttons of all screens do besides their own work. Listeners run in the order in which they were added.
#pragma once

#include "engine/data/Dic.h"

namespace Tovalen {

class Action;
class Button;
enum class SoundKeyEnum : int32_t;

namespace ButtonExtension {

void OnAddDefaultUiTouchSound(Button& button);
void OnAddClickSound(Button& button, SoundKeyEnum sound);

// The usual click for all buttons of a screen (its ButtonUIDic) but those that are named.
void OnSetSoundByButtonDic(const Dic<std::string, Button*>& buttons, const std::vector<std::string>& ignoreList = {});

// A small bounce with each click.
void OnAddButtonTouchScaleAnimation(Button& button);
void AddClickListenerWithTouchScaleAnimation(Button& button, const Action& onClick);

// Presses do nothing for so long: now, or after every click.
void OnDelay(Button& button, double seconds);
void OnAddDelayOnClickEvent(Button& button, double seconds);

// Held, it clicks again and again; a list that it stands in keeps still meanwhile.
void OnAddButtonRepeat(Button& button);

}  // namespace ButtonExtension

}  // namespace Tovalen
