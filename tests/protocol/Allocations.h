#pragma once

#include <cstddef>

/// Grows with every allocation of this program.
extern size_t allocatedBytes;
