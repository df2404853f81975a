// What somebody should press who wants to get on with the guide quest. It is asked again and again, so whatever the
// player does instead, the way goes on from where they are.
#pragma once

namespace Tovalen {

class Object;

struct GuidePointerSystem {
  static constexpr int NoStep = -1, GrowthStep = -2;

  struct Target {
    Object* Next = nullptr;  // none: there is nothing to press, such as during a fight
    int Step = NoStep;  // which of the quest's touches that is; none: the reward, or the way out of a window
    std::string_view Place = {};  // a text that names where it leads, for an outing; blank: the quest says it
  };
  static Target GetTarget();

  static bool IsShown(std::string_view touchKey);  // its button

  // The share that the hero has of what he needs for the quest's boss, who has beaten him; below 1 he grows first.
  static double GetStrength();
  static constexpr double Nearly = 0.9;  // with so much of it, who has nothing left to grow by tries his luck

  static void OnStepDone(int step);
  static void OnPassNeedlessSteps();  // whose buttons are off: the player did that before
};

}  // namespace Tovalen
