#include "ui/Patience.h"

namespace bowling {

static constexpr int Most = 2;
static int           left = Most;

void Patience::Renew() { left = Most; }
void Patience::Spend() { --left; }
bool Patience::IsLeft() { return left > 0; }
bool Patience::IsWhole() { return left == Most; }

}  // namespace bowling
