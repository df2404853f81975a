#include "engine/scene/Template.h"

#include "engine/scene/ScreenPlace.h"

namespace Tovalen {

Object& Template::MakeCopy(Object& parent) {
  auto copy = std::make_unique<Object>(Name);
  copy->SetActive(false);
  if (Build) Build(*copy);
  copy->Name = Name;
  FreshScale = copy->LocalScale;
  copy->EndMaking();
  return parent.AddChild(std::move(copy));
}

void Template::Restore(Object& copy) const {
  copy.LocalScale = FreshScale;
  if (ScreenPlace* place = copy.Get<ScreenPlace>()) place->ResetPlace();
}

}  // namespace Tovalen
