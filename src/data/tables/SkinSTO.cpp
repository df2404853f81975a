#include "data/tables/SkinSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(SkinSTO)

}  // namespace Tovalen
