// What the three screens of a draw for coins hand on: CoinGasha, CoinGashaEffect, CoinGashaResult.
#pragma once
#include <memory>

#include "net/wire/Events.h"

namespace Ovra::Lumeth {

struct CoinGashaParam {
    int EventID = 0;
    std::string PageEndData;                          // until when draws are possible
    Connection::EventCoinGashaStatus CoinGashaStatus;  // as the first screen found it
    Connection::CastCoinGashaReply CastGashaReply;     // of the last draw
};
using CoinGashaParamPtr = std::shared_ptr<CoinGashaParam>;

}  // namespace Ovra::Lumeth
