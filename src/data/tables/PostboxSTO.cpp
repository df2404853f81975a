#include "data/tables/PostboxSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(PostboxSTO)

}  // namespace Tovalen
