// When something can be done for partners: for any of them, for the one that is looked at, for its gear.
#pragma once

namespace Tovalen {

void AddPartnerDots();

}  // namespace Tovalen
