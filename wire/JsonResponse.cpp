/*
 * Lists the fields of the reply's error record and of the data record nested in it.
 */
#include "wire/JsonResponse.h"

#include "engine/core/WholeRecord.h"

DESCRIBE_WHOLE(Ovra::Connection::JsonErrorResponse::Data, FIELDS(message))
DESCRIBE_WHOLE(Ovra::Connection::JsonErrorResponse, FIELDS(code, message, data))
