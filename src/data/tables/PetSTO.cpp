#include "data/tables/PetSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(PetSTO)

}  // namespace Tovalen
