#include "data/tables/WantedSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(WantedSTO)

}  // namespace Tovalen
