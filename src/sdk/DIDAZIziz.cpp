/*
 * Lists the fields of a login answer for reflection by name.
 */
#include "sdk/DIDAZIziz.h"

#include "platform/base/Reflection.h"

REFLECT_RECORD(SDKLoginAck, msg, code, timestamp, sdk_id, fb_id, gg_id, gc_id, qb_id, token, operation_type)
