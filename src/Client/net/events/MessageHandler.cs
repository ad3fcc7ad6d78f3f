namespace Client;

/// <summary>Hears an event of the hub.</summary>
public delegate void MessageHandler();

/// <summary>Hears an event of the hub.</summary>
public delegate void MessageHandler<T>(T arg);

/// <summary>Hears an event of the hub.</summary>
public delegate void MessageHandler<T1, T2>(T1 arg1, T2 arg2);

/// <summary>Hears an event of the hub.</summary>
public delegate void MessageHandler<T1, T2, T3>(T1 arg1, T2 arg2, T3 arg3);

/// <summary>Hears an event of the hub.</summary>
public delegate void MessageHandler<T1, T2, T3, T4>(T1 arg1, T2 arg2, T3 arg3, T4 arg4);
