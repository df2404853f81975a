// What copies of a scene object are made from.
#pragma once

#include "engine/data/Dic.h"
#include "engine/scene/Object.h"

namespace Tovalen {

// A name and the function that gives a new object its components and children. Pools tell templates apart by their
// address, so a template must not move.
struct Template {
  std::string Name;
  std::function<void(Object& copy)> Build;
  Vec3 FreshScale{1, 1, 1};  // the size that its latest copy was made with

  // A new hidden object in the parent, with exactly the template's name.
  Object& MakeCopy(Object& parent);

  // Gives a used copy back the size and the screen place of a new one.
  void Restore(Object& copy) const;
};

using TemplateDic = Dic<std::string, Template>;

}  // namespace Tovalen
