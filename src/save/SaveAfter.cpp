#include "save/SaveAfter.h"

#include "save/ClientSave.h"

namespace Tovalen {

void SaveAfter::Count(int64_t more) {
  Counted += more;
  if (Counted < Tries) return;
  Counted = 0;
  SaveLoadSaveRequestSystem::OnSetServerPlayerDataSaveRequest(Why);
}

}  // namespace Tovalen
