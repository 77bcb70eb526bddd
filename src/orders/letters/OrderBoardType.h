#pragma once

// The ids of the order boards: the letters and the two trains.
struct OrderBoardType {
  static constexpr int normal_order_board_id = 16020001;
  static constexpr int normal_train_board_id = 16020002;
  static constexpr int luxury_train_board_id = 16020003;
};
