// Letters that the operators write. Each comes once: one to a single player is confirmed as a grant (server/Grants.h); of
// those to everybody and to groups the save that holds them also knows up to which number they were read.
#pragma once

#include "engine/scene/Singleton.h"
#include "services/DocumentStore.h"

namespace Tovalen {

class PostManager : public Singleton<PostManager> {
 public:
  void OnStartRead();  // as play begins; those to everybody also come during play

 private:
  DocumentListener toAll;
};

}  // namespace Tovalen
