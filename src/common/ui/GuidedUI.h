// A screen with several things to do, of which one comes next: the guide's hand asks it which.
#pragma once

#include "common/ui/UIBase.h"

namespace Tovalen {

class GuidedUI : public UIBase {
 public:
  virtual Object* FindNextPress() const = 0;  // null: nothing is left there
  virtual bool LeadsIntoFight() const { return false; }  // by that press; who only passes through is spared it
};

}  // namespace Tovalen
