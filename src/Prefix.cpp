#include "Prefix.h"
