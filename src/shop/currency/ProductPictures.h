// The sprites of what the currency shop sells.
#pragma once

#include "core/define/Shop.h"

namespace bowling {

/// The larger the icon's number, the larger the pile; beyond the last one it stays the last. Empty for products that have
/// pictures of their own.
std::string_view ProductPicture(CommonDefine::ProductType type, int iconID);

}  // namespace bowling
