global using Currencies = Common.Constants.Currencies;
global using Unlocks = Common.Constants.ExchangeNodeIds.FeatureUnlocks;
