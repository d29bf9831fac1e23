// The data that the three screens of a coin draw share: CoinGasha, CoinGashaEffect, CoinGashaResult.
#pragma once
#include <memory>

#include "wire/Events.h"

namespace Ovra {
class ViewBase;
}

namespace Ovra::Lumeth {

struct CoinGashaParam {
    int EventID = 0;
    std::string PageEndData;                           // when the draws end
    Connection::EventCoinGashaStatus CoinGashaStatus;  // each draw updates coin_amount, but not coin_consumption
    Connection::CastCoinGashaReply CastGashaReply;     // the server's reply to the latest draw
};
using CoinGashaParamPtr = std::shared_ptr<CoinGashaParam>;

// Returns the argument of CoinGashaEffect or CoinGashaResult. If there is none, opens CoinGasha and returns null.
CoinGashaParamPtr TakeCoinGashaParam(ViewBase& view);

}  // namespace Ovra::Lumeth
