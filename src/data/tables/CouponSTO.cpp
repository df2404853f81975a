#include "data/tables/CouponSTO.h"

#include "data/tables/Table.h"

namespace Tovalen {

DEFINE_TABLE(CouponSTO)

}  // namespace Tovalen
