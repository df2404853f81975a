#include "data/tables/AdventureSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(AdventureSTO)

}  // namespace Tovalen
