// Now and then, while the player only watches, the hero or somebody beside him says something.
#pragma once

namespace Tovalen {

struct FieldTalk {
  static void OnInit();
  static void OnSpeak();  // unless there is more important talk, or nobody to listen
};

}  // namespace Tovalen
