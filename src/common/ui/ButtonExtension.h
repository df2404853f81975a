// What buttons of all screens do besides their own work: sounds, pauses, what happens while they are held. Listeners run in
// the order in which they were added.
#pragma once

namespace Tovalen {

class Action;
class Button;

namespace ButtonExtension {

// What a press sounds like. Every button clicks; its layout line may name another sound, or "none". One that does nothing
// is silent.
void OnPlaySound(const Button& button);

// Presses do nothing for so long: now, or after every click.
void OnDelay(Button& button, double seconds);
void OnAddDelayOnClickEvent(Button& button, double seconds);

// Held, it clicks again and again; a list that it stands in keeps still meanwhile.
void OnAddButtonRepeat(Button& button);

// Held for a moment, it does this in place of its click: to tell more of what it stands for. Also while presses do nothing.
void OnAddHold(Button& button, const Action& held);

}  // namespace ButtonExtension

}  // namespace Tovalen
