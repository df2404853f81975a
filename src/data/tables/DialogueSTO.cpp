#include "data/tables/DialogueSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(DialogueSTO)

}  // namespace Tovalen
