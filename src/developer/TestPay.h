#pragma once

#include "developer/TestPanel.h"

// Buys any product of the pay table.
class TestPay : public TestPanel {
  REFLECTED
 public:
  static void CreateTest() { Make<TestPay>("TestPay"); }
  static void DestroyTest(TestPay* obj) { Remove(obj); }

 protected:
  void Fill() override;

 private:
  Ref<InputField> productId;
};
