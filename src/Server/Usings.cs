global using Common;
global using Currencies = Common.Constants.Currencies;
global using Unlocks = Common.Constants.ExchangeNodeIds.FeatureUnlocks;
global using Map = System.Collections.Generic.Dictionary<string, object?>;
