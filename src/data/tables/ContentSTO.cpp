#include "data/tables/ContentSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(ContentSTO)

}  // namespace Tovalen
