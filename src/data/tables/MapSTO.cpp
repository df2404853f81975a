#include "data/tables/MapSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(MapSTO)

}  // namespace Tovalen
