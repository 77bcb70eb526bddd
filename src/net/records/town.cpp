#define RECORDS "net/records/town.def"
#include "net/records/Describe.h"
