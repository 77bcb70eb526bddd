#define RECORDS "config/data/constants.def"
#include "config/data/Describe.h"
