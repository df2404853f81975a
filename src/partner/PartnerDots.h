#pragma once

namespace Tovalen {

// When something can be done for partners: for any of them, for the one that is looked at, for its gear.
void AddPartnerDots();

}  // namespace Tovalen
