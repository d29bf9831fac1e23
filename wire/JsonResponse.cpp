#include "wire/JsonResponse.h"

DESCRIBE(Ovra::Connection::JsonErrorResponse::Data, FIELDS(message))
DESCRIBE(Ovra::Connection::JsonErrorResponse, FIELDS(code, message, data))
