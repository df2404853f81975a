// Finds what doesn't fit together in the tables and texts of the game, before a player does.
#pragma once

namespace Tovalen {

// One line for each fault, with table, row and column: tables that can't be read and columns that don't exist; once
// there are none, cells whose column names something (an item, a text, a picture) that isn't there, and what CheckRules
// finds.
std::vector<std::string> CheckTables();

// Adds what code takes for granted and the tables don't hold, such as stages without gaps.
void CheckRules(std::vector<std::string>& faults);

}  // namespace Tovalen
