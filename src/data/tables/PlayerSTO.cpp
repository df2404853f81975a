#include "data/tables/PlayerSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(PlayerSTO)

}  // namespace Tovalen
