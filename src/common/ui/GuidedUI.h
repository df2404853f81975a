// A screen with several things to do, of which one comes next: the guide's hand asks it which.
#pragma once

#include "common/ui/UIBase.h"

namespace Tovalen {

class GuidedUI : public UIBase {
 public:
  virtual Object* FindNextPress() const = 0;  // null: nothing is left there
};

}  // namespace Tovalen
