#include "data/tables/ItemGachaSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(ItemGachaSTO)

}  // namespace Tovalen
