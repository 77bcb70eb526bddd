#define RECORDS "net/records/orders.def"
#include "net/records/Describe.h"
