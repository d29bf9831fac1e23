// All records of the server's calls. Where compile time counts, include the one file of net/wire/ that is needed.
#pragma once
#include "net/wire/Account.h"
#include "net/wire/Cards.h"
#include "net/wire/Events.h"
#include "net/wire/Items.h"
#include "net/wire/Lives.h"
#include "net/wire/Missions.h"
#include "net/wire/Social.h"
#include "net/wire/Stories.h"
