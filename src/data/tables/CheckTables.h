// Finds what doesn't fit together in the tables and texts of the game, before a player does.
#pragma once

namespace Tovalen {

// One line for each fault, with table, row and column.
std::vector<std::string> CheckTables();

// The two halves of it. First: each cell whose column names something (an item, a text, a picture) names one that is
// there. Second: what code takes for granted, such as stages without gaps.
void CheckReferences(std::vector<std::string>& faults);
void CheckRules(std::vector<std::string>& faults);

}  // namespace Tovalen
