// Makes all managers ready, in an order in which each one finds those that it needs. A feature adds its line here.
#pragma once

#include "engine/Action.h"
#include "engine/loop/Routine.h"

namespace Tovalen {

class LoadingUIManager;

Routine InitManagers(LoadingUIManager& loading, Action showTitle);  // which is called when other files have just come

}  // namespace Tovalen
