// All records of the server's calls. This header compiles slowly: better include the one file of wire/ that you need.
#pragma once
#include "wire/Account.h"
#include "wire/Cards.h"
#include "wire/Events.h"
#include "wire/Items.h"
#include "wire/Lives.h"
#include "wire/Missions.h"
#include "wire/Social.h"
#include "wire/Stories.h"
