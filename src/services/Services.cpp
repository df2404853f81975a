#include "services/Services.h"

namespace Tovalen {

namespace {
Services* current = nullptr;
}  // namespace

Services& Services::Get() {
  if (!current) throw std::logic_error("no services were made");
  return *current;
}

Services::Services(IdentityService& identity, PlayerService& player, DocumentStore& documents)
    : Identity(identity), Player(player), Documents(documents), previous(std::exchange(current, this)) {}

Services::~Services() {
  current = previous;
}

}  // namespace Tovalen
