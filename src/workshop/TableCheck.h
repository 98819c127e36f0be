// Whether what one table names is there: in the other tables, in the texts and among the pictures.
#pragma once

#include <string>
#include <vector>

namespace bowling {

struct TableFaults {
    std::vector<std::string> links;     ///< ids, texts and prices that lead nowhere
    std::vector<std::string> pictures;  ///< still to be painted
};
TableFaults CheckTables(bool withPictures = true);

/// `--check-tables`: prints them all. 0 if no link is broken.
int PrintTableFaults();

}  // namespace bowling
