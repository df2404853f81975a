#include "data/tables/HonorSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(HonorSTO)

}  // namespace Tovalen
